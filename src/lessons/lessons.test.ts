/*
 * Plays the lessons on a fake clock and checks their content, timing and scoring. Most tests call
 * open to bring a real ScenePlayer to a scene, let playScene get through what lies before it, and
 * then compare signals of the player with the log of sounds, confetti and leaving. The clock moves
 * only when a test advances it, so delays can be checked to the millisecond. One test compares
 * claims of the starting hands lesson with the range tables instead.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { DEFAULT_FAMILY } from '../core/range-families'
import { ALL_SEATS, type SeatName } from '../core/seats'
import type { StartingHandKey } from '../core/starting-hands'
import { tableOfFamily } from '../ranges/range-tables'
import { ACTIONS } from './courses/actions'
import { BANKROLL } from './courses/bankroll'
import { HAND_RANKING_TUTORIAL } from './courses/hand-ranking-tutorial'
import { INTRO_TO_HOLDEM } from './courses/intro-to-holdem'
import { POSITIONS } from './courses/positions'
import { POT_AND_STACK } from './courses/pot-and-stack'
import { STARTING_HANDS } from './courses/starting-hands'
import { numberInRound, type Lesson } from './player/lesson'
import { ScenePlayer } from './player/scene-player'

// Has to be in place before a player is made, so that its timers land on the fake clock.
beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

/**
 * Returns vi, which is truthy; the test of the turn to act relies on that to chain a wait and a
 * reading with &&.
 */
const wait = (ms: number) => vi.advanceTimersByTime(ms)
const sceneId = (player: ScenePlayer) => player.currentScene().id

/** Leaves a scene by what it offers; by wrong ways first, if asked for. */
function playScene(player: ScenePlayer, wrongFirst = false): void {
  const shown = player.shown()
  const { quiz, choices = [], tap } = shown.scene
  // The object from shown() is compared by identity: a new one means that another scene has
  // appeared. The last scene has no successor, so leaving counts as well.
  const isOver = () => player.shown() !== shown || player.leaving()
  /** Until the next scene appears, or nothing more happens. */
  const watch = () => {
    // Steps of 10 ms stop soon after a change, so little of the next scene's time is used up. A
    // scene that stays costs the full 7000 ms, by which its own script should have run out.
    for (let ms = 0; ms < 7000 && !isOver(); ms += 10) wait(10)
    return isOver()
  }
  // Some scenes lead on by themselves. For the others this wait also outlasts the short time in
  // which a new question ignores taps.
  if (watch()) return
  if (quiz) {
    for (const option of wrongFirst ? quiz.options.keys() : []) {
      if (option === quiz.correct) continue
      player.onQuizAnswer(option)
      expect(shown.answerFeedback()).toBe('incorrect')
      // The watch is evaluated first, so the feedback is read after the wait: a wrong answer must
      // have cleared itself without leading on.
      expect([watch(), shown.answerFeedback()]).toEqual([false, undefined])
    }
    player.onQuizAnswer(quiz.correct)
  }
  for (const choice of choices) {
    // A choice with a hint is a wrong one: it is answered with that hint and leaves the scene
    // open, so it is tried only when mistakes are wanted.
    if (choice.hint && !wrongFirst) continue
    shown.onActionSelected(choice)
    if (choice.hint) expect(shown.remark()?.text).toBe(choice.hint)
  }
  if (tap) shown.onTap()
  // A scene that is still there now must offer to continue. After onContinue has changed the
  // scene, watch returns at once without moving the clock.
  while (!watch()) {
    expect(player.offersContinue()).toBe(true)
    player.onContinue()
  }
}

/** A lesson from the moment at which it reaches a scene. */
function open(lesson: Lesson, scene = lesson.scenes[0].id) {
  // Also collects what is heard on the way to the scene, so a test that cares about later entries
  // empties it first.
  const log: string[] = []
  const player = new ScenePlayer(lesson, {
    playSound: name => log.push(name),
    fireConfetti: () => log.push('confetti'),
    leave: () => log.push('left'),
  })
  player.start()
  while (sceneId(player) !== scene) playScene(player)
  return { player, log }
}

/** The right option of each quiz, from 0: those on the way, then the quick round. */
test.each([
  ['introduction', INTRO_TO_HOLDEM, 13, ' '],
  ['actions', ACTIONS, 36, '011100 0111101011'],
  ['pot and stack', POT_AND_STACK, 23, '110 0101101111'],
  ['starting hands', STARTING_HANDS, 31, '001101 0001010000'],
  ['positions', POSITIONS, 25, '20 1101011112'],
  ['hand ranking', HAND_RANKING_TUTORIAL, 36, '11112 1012120111'],
  ['bankroll', BANKROLL, 39, '11111 1111111101'],
])('%s: every scene is reached and left, by answers right and wrong and past an arrow', (_, lesson, count, places) => {
  const { scenes } = lesson
  // Gives the right options of the quizzes inside or outside the round as one string. Scenes left
  // out become undefined, which join turns into nothing, so starting hands reads 001101 outside
  // and 0001010000 inside.
  const right = (inRound: boolean) =>
    scenes.map(scene => (!!numberInRound(scene) === inRound ? scene.quiz?.correct : undefined)).join('')
  expect([scenes.length, `${right(false)} ${right(true)}`]).toEqual([count, places])
  // Scenes are looked up by id here, so a duplicate would make open stop at the wrong one.
  expect(new Set(scenes.map(scene => scene.id)).size).toBe(count)

  for (const wrongFirst of [false, true]) {
    const { player, log } = open(lesson)
    for (const { id } of scenes) {
      expect(sceneId(player)).toBe(id)
      playScene(player, wrongFirst)
    }
    // Leaving is announced before it is carried out, so the callback gets time to run.
    wait(2000)
    expect(log.at(-1)).toBe('left')
  }

  // A fresh player for each scene jumps there by arrows alone, which shows that the scene can be
  // finished without anything the earlier ones would have set up. The lock has to pass between two
  // skips, or the next one would be ignored.
  for (const index of scenes.keys()) {
    const { player } = open(lesson)
    while (player.currentSceneIndex() < index) {
      player.onSkip()
      wait(lesson.navigationLock)
    }
    playScene(player)
  }
})

test('what the starting hands lesson says of its hands is what the ranges say', () => {
  const ranges = tableOfFamily(DEFAULT_FAMILY)!
  // A missing table or hand counts as 0, that is, not opened.
  const opens = (seat: SeatName, hand: StartingHandKey) => ranges[`Open${seat}`]?.[hand] ?? 0
  const openers = ALL_SEATS.filter(seat => seat !== 'BB')
  const top: StartingHandKey[] = ['AA', 'KK', 'QQ', 'AKs', 'JJ']
  // Collects the seats that do not open all five hands, so a failure names them.
  expect(openers.filter(seat => !top.every(hand => opens(seat, hand) === 1))).toEqual([])
  expect((['EP1', 'EP2', 'EP3', 'BTN'] as const).map(seat => opens(seat, '87s'))).toEqual([0, 0, 0, 1])

  // Pairs each opener with the seats after it in ALL_SEATS and names the later seat first, as the
  // keys of the tables do.
  const against = openers.flatMap(opener =>
    ALL_SEATS.slice(ALL_SEATS.indexOf(opener) + 1).map(seat => `${seat}vs${opener}`),
  )
  for (const trap of ['KJo', 'QTo', 'A9o', 'A8o'] as const) {
    // Any frequency above 0 counts as played, whether by a raise or a call. Less than half of the
    // spots then bears out the advice to fold these hands most of the time.
    const played = against.filter(spot => ranges[`3Bet${spot}`]?.[trap] || ranges[`Call${spot}`]?.[trap])
    expect(played.length).toBeLessThan(against.length / 2)
  }
})

/** Pot, then the chips of each seat: behind, and in front. */
function chips(player: ScenePlayer): string {
  const { pot, seats } = player.table()!
  const each = seats.map(({ label, stackAmount, streetBet = 0 }) => `${label} ${stackAmount}+${streetBet}`)
  // Keeps the learner and the big blind only. A missing pot shows as a dash, but a missing stack
  // as the word undefined, which one test expects.
  return [pot ?? '-', ...each.filter(seat => /YOU|BB/.test(seat))].join(', ')
}

test('the hand of the introduction adds up, and its table belongs to the scene', () => {
  const { player } = open(INTRO_TO_HOLDEM)
  const seen: Record<string, string> = {}
  // The last scene is left out because playing it would leave the lesson; the loop ends on it
  // instead.
  for (const { id } of INTRO_TO_HOLDEM.scenes.slice(0, -1)) {
    seen[id] = chips(player)
    playScene(player)
  }
  // The sums have to agree: on the turn both put in 11.8, so 9.1 + 23.6 = 32.7 and 95.7 - 11.8 =
  // 83.9. On the river both put in 32.7, which makes 98.1.
  expect(seen).toMatchObject({
    deal: '1.5, YOU 100+0, BB 99+1',
    'preflop-result': '5.5, YOU 97.5+0, BB 97.5+0',
    turn: '9.1, YOU 95.7+0, BB 95.7+0',
    river: '32.7, YOU 83.9+0, BB 83.9+0',
    showdown: '98.1, YOU 51.2+0, BB 51.2+0',
  })
  expect(player.shown().remark()?.text).toMatch('You win!')
  // Going back must show the same chips as the first visit, not what later bets left behind.
  while (player.canGoPrev()) {
    player.onPrev()
    expect(chips(player)).toBe(seen[sceneId(player)])
  }
})

test('a bet is made once, and a change of scene ends whatever was still to come', () => {
  const { player, log } = open(INTRO_TO_HOLDEM, 'turn-action')
  const shown = player.shown()
  const bet = shown.scene.choices![1]
  shown.onActionSelected(bet)
  wait(100)
  // Comes while the first bet is still being played out and must change nothing: 11.8 leaves the
  // stack of 95.7 once.
  shown.onActionSelected(bet)
  wait(900)
  expect(chips(player)).toBe('32.7, YOU 83.9+11.8, BB 83.9+11.8')
  // Leaves while the scene may still have steps to come. The 7000 ms after it would let them
  // through if they were not cancelled.
  player.onPrev()
  log.length = 0
  wait(7000)
  expect([sceneId(player), log, chips(player)]).toEqual(['turn', [], '9.1, YOU 95.7+0, BB 95.7+0'])
  player.onSkip()
  wait(7000)
  expect([log, player.shown().remark()]).toEqual([[], undefined])
})

test('the pot grows, is won, and nothing of it moves or sounds after an arrow', () => {
  const { player, log } = open(POT_AND_STACK, 'pot-growth')
  const at = (ms: number) => {
    wait(ms)
    return chips(player)
  }
  // The waits add up, so these are readings at 499, 599, 1799, 3799 and 5199 ms. The final pot is
  // 2.5 + 2.5 and the small blind of 0.5.
  expect([at(499), at(100), at(1200), at(2000), at(1400)]).toEqual([
    '-, YOU 100+0, BB 99+1',
    '1.5bb, YOU 100+0, BB 99+1',
    '1.5bb, YOU 97.5+2.5, BB 99+1',
    '1.5bb, YOU 97.5+2.5, BB 97.5+2.5',
    '5.5bb, YOU 97.5+0, BB 97.5+0',
  ])
  playScene(player)
  playScene(player)
  expect(sceneId(player)).toBe('winning-pot')
  // The winner gets the whole pot: 97.5 + 5.5 = 103.
  expect(at(6200)).toBe('0bb, YOU 103+0, BB undefined+0')
  expect(log).toEqual(['chip', 'chip', 'cardDealt', 'cardDealt', 'cardDealt', 'chip', 'chip'])
  player.onPrev()
  player.onSkip()
  // Arriving by an arrow shows the finished state at once, so the log stays at its 7 entries.
  expect([at(7000), log.length]).toEqual(['0bb, YOU 103+0, BB undefined+0', 7])
})

test.each([
  ['bankroll', BANKROLL, 1000, 800, true],
  ['positions', POSITIONS, 1000, 800, true],
  ['actions', ACTIONS, 1200, 1000, true],
  ['pot and stack', POT_AND_STACK, 1200, 1000, false],
  ['hand ranking', HAND_RANKING_TUTORIAL, 2000, 800, false],
  ['starting hands', STARTING_HANDS, 2000, 800, false],
] as const)('%s: a wrong answer is shown for a while, a right one leads on', (_, lesson, reset, advance, atOnce) => {
  const { player } = open(lesson, 'quick-fire-2')
  const { correct, options } = player.currentScene().quiz!
  const shown = player.shown()
  // The last tap on the question before comes too late.
  player.onQuizAnswer((correct + 1) % options.length)
  // One step past the right option is a wrong one; the remainder wraps it round, so 2 of three
  // options gives 0.
  expect(shown.selectedAnswer()).toBeUndefined()
  wait(300)
  player.onQuizAnswer((correct + 1) % options.length)
  wait(300)
  player.onQuizAnswer(correct)
  expect(shown.answerFeedback()).toBe(atOnce ? 'correct' : 'incorrect')
  if (!atOnce) {
    // 300 ms have passed since the wrong answer, so this ends 1 ms before the reset: 300 + 1699 =
    // 1999 of 2000.
    wait(reset - 301)
    expect(shown.selectedAnswer()).toBeDefined()
    wait(1)
    expect(shown.selectedAnswer()).toBeUndefined()
    player.onQuizAnswer(correct)
  }
  wait(advance - 1)
  expect([player.shown(), shown.answerFeedback()]).toEqual([shown, 'correct'])
  wait(1)
  // The streak is 1, not 2: the first question was right, the mistake here ended that streak, and
  // the right answer after it began a new one.
  expect([sceneId(player), player.round().quizStreak()]).toEqual(['quick-fire-3', 1])
})

test('an explanation waits for its reader', () => {
  const { player } = open(STARTING_HANDS, 'quiz-suited')
  player.onQuizAnswer(0)
  // Far longer than any delay for leading on, so only the explanation can be holding the scene.
  wait(60_000)
  expect(sceneId(player)).toBe('quiz-suited')
  player.onContinue()
  expect(sceneId(player)).toBe('broadway-hands')
})

/** The round, with a wrong answer before the right one to some of its questions. */
function playRound(lesson: Lesson, ...mistakes: number[]) {
  const { player, log } = open(lesson, 'quick-fire-1')
  // Mistakes are numbered from 1, like the questions. A corrected question starts the new streak,
  // so a mistake at 3 alone leaves 3 to 10, a best streak of 8.
  for (let question = 1; question <= 10; question++) playScene(player, mistakes.includes(question))
  return { player, log, grade: player.words().message }
}

test.each([
  ['bankroll', BANKROLL, [3], '🔥 Amazing! Best streak: 8/10.', 1],
  ['bankroll', BANKROLL, [3, 6, 9], '👍 Nice work! Best streak: 3/10.', 1],
  ['bankroll', BANKROLL, [2, 4, 6, 8, 10], 'Best streak: 2/10. Consider', 0],
  ['starting hands', STARTING_HANDS, [4, 7, 10], 'Best streak: 3/10. Try', 0],
  ['actions', ACTIONS, [4], 'Perfect! 10/10! You really know your actions!\n\nBest streak: 7 in a row', 1],
  [
    'actions',
    ACTIONS,
    [3, 5, 7, 9],
    'Perfect! 10/10! You really know your actions!\n\nBest streak: 2 in a row\n\nTip:',
    1,
  ],
  ['pot and stack', POT_AND_STACK, [], "You got 10/10 correct with a best streak of 10! You've mastered", 1],
  ['pot and stack', POT_AND_STACK, [2, 4, 6, 8, 10], 'You got 10/10 correct. Best streak: 2. Try again', 1],
] as const)('%s: the grade of a round', (_, lesson, mistakes, text, confetti) => {
  const { grade, log } = playRound(lesson, ...mistakes)
  // Compares only the beginning of the text, so the cases need not repeat whole messages.
  expect(grade?.slice(0, text.length)).toBe(text)
  expect(log.filter(entry => entry === 'confetti')).toHaveLength(confetti)
})

test('a question counts once in a round, however often it is answered', () => {
  const { player, log, grade } = playRound(BANKROLL)
  // Two steps back from the result lead to question 9. Answering 9 wrongly and both again must
  // leave the grade alone and fire no second confetti.
  player.onPrev()
  player.onPrev()
  playScene(player, true)
  playScene(player)
  expect([player.words().message, log]).toEqual([grade, ['confetti']])

  // Ten steps back from the result reach question 1, where the round begins anew with no best
  // streak.
  for (let question = 10; question >= 1; question--) player.onPrev()
  expect([player.numberInRound(), player.round().bestStreak()]).toEqual([1, 0])
})

test('the actions lesson makes one move at a time, and its arrows play the scene', () => {
  const { player, log } = open(ACTIONS, 'check')
  // Comes too early: the scene does not offer to continue yet, so it stays.
  player.onContinue()
  expect(sceneId(player)).toBe('check')
  wait(440)
  const shown = player.shown()
  const [check, bet] = shown.scene.choices!
  shown.onActionSelected(check)
  log.length = 0
  wait(10)
  expect([log, shown.remark()?.text]).toEqual([['check'], 'BB checked.'])

  expect([shown.isOffered(bet), player.offersContinue()]).toEqual([false, false])
  // A second tap on the chosen move must neither repeat it nor lengthen the 800 ms that follow.
  shown.onActionSelected(check)
  wait(799)
  expect([player.canGoPrev(), player.offersContinue()]).toEqual([false, false])
  wait(1)
  player.onContinue()
  // Comes in the same moment as the change of scene and is ignored, since the arrows are locked
  // for a short time; 250 ms later the same call works.
  player.onPrev()
  expect(sceneId(player)).toBe('call')
  wait(250)
  player.onPrev()
  wait(450)
  expect([sceneId(player), log]).toEqual(['check', ['check', 'check', 'check']])
})

test('passing over a question ends the streak of the actions lesson', () => {
  const { player } = open(ACTIONS, 'quick-fire-3')
  wait(250)
  player.onPrev()
  wait(250)
  player.onSkip()
  wait(250)
  player.onSkip()
  // Question 3 was passed over unanswered, which sets the running streak to 0, but the best streak
  // keeps the 2 from the first two questions.
  expect([player.numberInRound(), player.round().quizStreak(), player.round().bestStreak()]).toEqual([4, 0, 2])
})

test('the turn to act walks round the table, also past an arrow', () => {
  const { player } = open(POSITIONS, 'action-order-postflop')
  // The seat to act is the one with effects; between turns there is none.
  const actor = () => player.table()!.seats.find(seat => seat.effects)?.label
  expect([actor(), wait(300) && actor()]).toEqual([undefined, 'SB'])
  wait(1400)
  expect([actor(), player.offersContinue()]).toEqual(['EP1', false])
  // Leaves in the middle of the walk. The scene before starts its own at EP3, and coming back
  // starts this one at SB again instead of resuming at EP1.
  player.onPrev()
  expect(actor()).toBe('EP3')
  wait(4900)
  expect([actor(), player.offersContinue()]).toEqual([undefined, true])
  player.onContinue()
  wait(300)
  expect([sceneId(player), actor()]).toEqual(['action-order-postflop', 'SB'])
})
