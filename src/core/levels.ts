/**
 * Tells for a level, counted from 1, how long a question lasts, how many right answers complete it
 * and what it is called. Numbers past the list get the last entry.
 */
interface Level {
  /** Time for one question in ticks of 100 ms. */
  time: number
  /** Right answers that complete the level. */
  questions: number
  name: string
}

const LEVELS: readonly Level[] = [
  { time: 300, questions: 10, name: 'Beginner Bronze' },
  { time: 250, questions: 15, name: 'Beginner Silver' },
  { time: 200, questions: 20, name: 'Beginner Gold' },
  { time: 150, questions: 25, name: 'Intermediate Bronze' },
  { time: 100, questions: 50, name: 'Intermediate Silver' },
  { time: 100, questions: 75, name: 'Intermediate Gold' },
  { time: 70, questions: 100, name: 'Advanced Bronze' },
  { time: 70, questions: 200, name: 'Advanced Silver' },
  { time: 50, questions: 300, name: 'Advanced Gold' },
]
const LAST = LEVELS[LEVELS.length - 1]

export const HIGHEST_LEVEL = LEVELS.length

/**
 * Levels 0 and 10 find no entry and take the last one's 50 ticks, which are 5 seconds.
 */
export const getTimeOnLevel = (level: number): number => (LEVELS[level - 1] ?? LAST).time
export const getNrOfQuestionsOnLevel = (level: number): number => (LEVELS[level - 1] ?? LAST).questions
/**
 * Below 1 the fallback to the hardest level is not used.
 */
export const getNameOfLevel = (level: number): string => (level >= 1 ? (LEVELS[level - 1] ?? LAST).name : 'Vesko Dral')
