/** Answers may arrive late. Of what is asked one after the other, only the newest question's answer is used. */
export class Latest {
  private newest?: object

  /** The answer, or nothing when something newer has been asked meanwhile. Its failure is dropped in the same way. */
  async ask<T>(question: () => Promise<T>): Promise<T | undefined> {
    const asked = (this.newest = {})
    try {
      const answer = await question()
      return asked === this.newest ? answer : undefined
    } catch (error) {
      if (asked === this.newest) throw error
      return undefined
    }
  }

  /** Nobody waits for an answer any more. */
  drop(): void {
    this.newest = undefined
  }
}
