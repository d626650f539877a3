import { expect, test } from 'vitest'
import { OneAtATime } from './one-at-a-time'

test('whoever asks gets a run that begins after that, also when the last one is just ending', async () => {
  for (let moments = 0; moments < 10; moments++) {
    const begun: string[] = []
    let asked = 'first'
    const work = new OneAtATime(async () => void begun.push(asked))
    void work.run()
    for (let moment = 0; moment < moments; moment++) await Promise.resolve()
    asked = 'second'
    await work.run()
    expect(begun).toEqual(['first', 'second'])
  }
})
