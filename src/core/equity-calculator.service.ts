import { Injectable } from '@angular/core'
import type { EquityAnswer } from './equity.worker'
import type { EquityQuestion } from './hero-equity'

/** How long (in ms) an answer may take. The longest calculation takes a phone half a second. */
const PATIENCE = 8_000

/** Computes equities in a worker, so that the page never waits. The worker stays, and is warm from the first press on. */
@Injectable({ providedIn: 'root' })
export class EquityCalculatorService {
  private worker: Worker | undefined = this.createWorker()
  private running: Promise<number> | undefined
  private latest: EquityQuestion | undefined

  /**
   * The hero's equity, 0 to 1, not a number if no two hands can meet. A question asked while another one is computed is
   * next. Of several that wait only the last is answered, the others get nothing.
   */
  async startEquityCalculation(question: EquityQuestion): Promise<number | undefined> {
    this.latest = question
    while (this.running) await this.running.catch(() => undefined)
    if (question !== this.latest) return undefined
    this.running = this.calculate(question)
    try {
      return await this.running
    } finally {
      this.running = undefined
    }
  }

  /** A worker that fails or hangs is replaced, and the new one gets the question again. */
  private async calculate(question: EquityQuestion): Promise<number> {
    try {
      return await this.ask(question)
    } catch (error) {
      console.error('Error in the equity worker:', error)
      return this.ask(question)
    }
  }

  private async ask(question: EquityQuestion): Promise<number> {
    const worker = (this.worker ??= this.createWorker())
    let deadline: ReturnType<typeof setTimeout> | undefined
    try {
      const answer = await new Promise<EquityAnswer>((resolve, reject) => {
        worker.onmessage = ({ data }: MessageEvent<EquityAnswer>) => resolve(data)
        worker.onerror = ({ message }) => reject(new Error(message))
        deadline = setTimeout(() => reject(new Error('No answer')), PATIENCE)
        worker.postMessage(question)
      })
      if ('error' in answer) throw new Error(answer.error)
      return answer.heroEquity
    } catch (error) {
      this.discard(worker)
      throw error
    } finally {
      clearTimeout(deadline)
    }
  }

  private createWorker(): Worker {
    const worker = new Worker(new URL('./equity.worker', import.meta.url), { type: 'module' })
    worker.onerror = () => this.discard(worker)
    return worker
  }

  private discard(worker: Worker): void {
    worker.terminate()
    if (this.worker === worker) this.worker = undefined
  }
}
