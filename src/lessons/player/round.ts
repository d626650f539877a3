/*
 * Keeps the score of a run of quick questions and words the grade at its end. count() takes a
 * verdict for each answer and updates the streak, the best streak and the number of right answers;
 * grade() reads these to pick a text.
 */
import { signal } from '@angular/core'
import type { Grade, LessonRules } from './lesson'

/** The score of the quick questions. Each counts until it has been answered right, and no more after that. */
export class Round {
  readonly quizStreak = signal(0)
  readonly bestStreak = signal(0)
  readonly rightAnswers = signal(0)
  celebrated = false

  private readonly answered = new Set<string>()

  count(question: string, right: boolean): void {
    if (this.answered.has(question)) return
    // A wrong answer isn't remembered, so the question can still be answered right later. Right,
    // wrong, then right on that same question gives a streak of 1, a best streak of 1 and 2 right
    // answers.
    if (!right) {
      this.quizStreak.set(0)
      return
    }
    this.answered.add(question)
    this.rightAnswers.set(this.answered.size)
    this.quizStreak.update(streak => streak + 1)
    this.bestStreak.set(Math.max(this.bestStreak(), this.quizStreak()))
  }

  grade({ grades, gradedBy, underGrade }: LessonRules): Pick<Grade, 'title' | 'text'> {
    // The first match wins, so the order of the list matters: with grades from 5, 3 and 0, a
    // result of 4 earns the one from 3. The list must hold a grade that every result reaches.
    const { title, text } = grades.find(({ from }) => this[gradedBy]() >= from)!
    const more = underGrade.filter(({ upToStreak = Infinity }) => this.bestStreak() <= upToStreak)
    return { title, text: this.fillIn([text, ...more.map(paragraph => paragraph.text)].join('\n\n')) }
  }

  private fillIn(text: string): string {
    return text
      .replaceAll('{bestStreak}', String(this.bestStreak()))
      .replaceAll('{rightAnswers}', String(this.rightAnswers()))
  }
}
