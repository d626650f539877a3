/*
 * Teaches how to count the pot, the stack and the effective stack, first with scripted play, then
 * with ten quick-fire questions. Two scripts carry one hand from the blinds to the win, and their
 * amounts must agree with each other and with the scene texts. Later scenes use headsUp, which
 * sets the pot, empties the board, clears the stack label and gives the big blind cards again
 * after its fold. The settings after USUAL_RULES override it, so they must stay below the spread.
 * The "/10" in the grades is plain text that matches the number of quick-fire scenes.
 */
import type { TableSeat } from '../../table/poker-table'
import { USUAL_RULES, type Lesson, type Script } from '../player/lesson'
import { FOLDED, type LessonTable, type TableChange } from '../player/lesson-table'
import { playOn } from '../player/scene-tables'

/**
 * The learner holds the button, so the key is BTN although the label says YOU. Three of the six
 * places have a player. The blinds are already out, which is why SB and BB have 99.5 and 99, yet
 * the pot is still 0: the scene about the pot sets it to 1.5, and the one about its growth puts it
 * back to 0 before counting it up again.
 */
const TABLE: LessonTable = {
  players: 6,
  pot: 0,
  unit: 'bb',
  board: [],
  seats: {
    BTN: {
      label: 'YOU',
      cssClass: 'bottomPlayer',
      active: true,
      dealer: true,
      cards: ['s1', 's13'],
      stackAmount: 100,
    },
    SB: { label: 'SB', cssClass: 'leftPlayer1', active: true, cards: ['bc'], stackAmount: 99.5, streetBet: 0.5 },
    BB: { label: 'BB', cssClass: 'topPlayer', active: true, cards: ['bc'], stackAmount: 99, streetBet: 1 },
  },
}

/**
 * Plays the action before the flop, starting from a pot of 0 that its scene sets. The blinds are
 * counted first, as 1.5. Then the bets stay in front of the players, and the pot takes them in one
 * step at 5100, when the street is over: 1.5, plus 2.5 from BTN, plus the 1.5 that BB adds to its
 * blind, makes 5.5. The small blind's 0.5 stays in, which is the point of the question that
 * follows. The moment with next comes last, 800 later, so the total can be seen before the lesson
 * moves on.
 */
const THE_POT_GROWS: Script = [
  { at: 500, table: { pot: 1.5 } },
  { at: 1700, table: { seats: { BTN: { streetBet: 2.5, stackAmount: 97.5 } } }, sound: 'chip' },
  { at: 2700, table: { seats: { SB: { action: 'Fold' } } } },
  { at: 3300, table: { seats: { SB: FOLDED } } },
  { at: 3700, table: { seats: { BB: { streetBet: 2.5, stackAmount: 97.5 } } }, sound: 'chip' },
  { at: 5100, table: { pot: 5.5, streetOver: true } },
  { at: 5900, next: true },
]

/**
 * Goes on from the pot of 5.5 and the stack of 97.5 that THE_POT_GROWS ends with. Each flop moment
 * gives the whole board so far, not just the new card. The bet of 3 is counted in the pot at once,
 * unlike the raise before: 5.5 + 3 = 8.5, leaving 94.5. Once BB has folded, the learner collects
 * 94.5 + 8.5 = 103, a gain of 3 made up of 2.5 from BB and 0.5 from SB. The pot is emptied only at
 * 6200, after the collecting that starts at 5000. No moment has next, so the script itself does
 * not end the scene.
 */
const YOU_WIN_THE_POT: Script = [
  { at: 1100, table: { board: ['h10'] }, sound: 'cardDealt' },
  { at: 1350, table: { board: ['h10', 's7'] }, sound: 'cardDealt' },
  { at: 1600, table: { board: ['h10', 's7', 'd2'] }, sound: 'cardDealt' },
  {
    at: 2500,
    table: { pot: 8.5, seats: { BTN: { action: 'Bet', streetBet: 3, stackAmount: 94.5 } } },
    sound: 'chip',
  },
  { at: 3700, table: { seats: { BTN: { action: undefined }, BB: { action: 'Fold' } } } },
  { at: 4300, table: { seats: { BB: FOLDED } } },
  {
    at: 5000,
    table: {
      potEffect: 'collected',
      seats: { BTN: { streetBet: undefined, stackAmount: 103, effects: ['glow'] } },
    },
    sound: 'chip',
  },
  { at: 6200, table: { pot: 0, potEffect: 'gone' } },
]

/** You and the big blind, with nothing in front of you but what is told here. */
const headsUp = (you: Partial<TableSeat>, bigBlind: Partial<TableSeat>, pot = 0): TableChange => ({
  pot,
  board: [],
  streetOver: true,
  seats: { BTN: { stackLabel: undefined, ...you }, BB: { active: true, cards: ['bc'], ...bigBlind } },
})

/**
 * For the questions that give a stack in dollars. The amount is the dollar figure, not the number
 * of big blinds, and the label writes out the same sum, as in inMoney(1000, '$1,000'), so the two
 * must be changed together. The answer still has to be worked out: $80 with a big blind of $2 is
 * 40bb. Since headsUp sets stackLabel to undefined unless it is given one, the next scene that
 * uses it drops the dollar label.
 */
const inMoney = (stackAmount: number, stackLabel: string) => headsUp({ stackAmount, stackLabel }, { stackAmount: 100 })

/** The effective stack is asked for. */
const stacks = (you: number, bigBlind: number) =>
  headsUp({ stackAmount: you }, { stackAmount: bigBlind, effects: ['bright-stack'] })

/**
 * Used both as the table the scene opens with and as the first choice of its toggle, so the
 * opening view matches the deep option. Both players have the same stack, which makes the
 * effective stack 100 as well.
 */
const DEEP = headsUp({ stackAmount: 100, effects: ['glow'] }, { stackAmount: 100, effects: ['glow'] })
/**
 * Sets the same fields as DEEP, so switching back and forth replaces every value and leaves
 * nothing behind from the other table. The effects are a full list, which is why glow is repeated
 * next to short.
 */
const SHORT = headsUp({ stackAmount: 20, effects: ['glow', 'short'] }, { stackAmount: 20, effects: ['glow', 'short'] })

/** What the chips in the middle and in front of you are worth. */
export const POT_AND_STACK: Lesson = {
  ...USUAL_RULES,
  quizAdvanceDelay: 1000,
  wrongAnswerResetDelay: 1200,
  answersAtOnce: false,
  gradesLastScene: true,
  grades: [
    {
      from: 7,
      title: 'Amazing! 🔥',
      text: "You got {rightAnswers}/10 correct with a best streak of {bestStreak}! You've mastered pot and stack fundamentals!",
    },
    {
      from: 3,
      title: 'Well Done! 🎉',
      text: 'You got {rightAnswers}/10 correct with a best streak of {bestStreak}. You now understand pot, stack, and effective stack — key building blocks for poker strategy!',
    },
    {
      from: 0,
      title: 'Keep Practicing! 💪',
      text: 'You got {rightAnswers}/10 correct. Best streak: {bestStreak}. Try again to get a streak of 3 or more — it helps lock in the concepts!',
    },
  ],
  finishCaption: 'Back to Fundamentals',
  finishReturnDelay: 0,
  progressDots: true,
  scenes: playOn(TABLE, [
    {
      id: 'welcome',
      title: 'Pot and Stack',
      message:
        'Two piles of chips matter in every hand: the pot in the middle and the stack in front of you. Here you learn to read both.',
    },
    {
      id: 'the-pot',
      title: 'The Pot',
      message:
        'The pot is what everyone plays for. Right now it holds the two blinds, 0.5 and 1. That makes 1.5 big blinds, or 1.5bb for short.',
      hint: 'Tap the pot',
      change: { pot: 1.5, potEffect: 'glow' },
      tap: {
        target: 'pot',
        script: [
          { at: 0, table: { potEffect: 'pulse' } },
          { at: 800, next: true },
        ],
      },
    },
    {
      id: 'your-stack',
      title: 'Your Stack',
      message:
        'Your stack is the chips in front of you, counted in big blinds. $200 is 100bb when the big blind is $2, but only 10bb when it is $20.',
      change: { seats: { BTN: { effects: ['glow'] } } },
    },
    {
      id: 'stack-quiz',
      title: 'Quick Check',
      quiz: {
        question: 'You have $500 and the big blind is $5. How big is your stack?',
        options: ['50bb', '100bb', '500bb'],
        correct: 1,
      },
    },
    {
      id: 'pot-growth',
      title: 'Watch the Pot Grow',
      message: 'You raise to 2.5bb, the small blind folds and the big blind calls. All these chips go into the pot.',
      change: { pot: 0, potEffect: 'glow' },
      script: THE_POT_GROWS,
    },
    {
      id: 'pot-quiz',
      title: 'Quick Check',
      message: 'You raised to 2.5bb and the big blind called. The small blind folded, but its 0.5bb stays in the pot.',
      quiz: { question: 'How big is the pot now?', options: ['5bb', '5.5bb', '6.5bb'], correct: 1 },
    },
    {
      id: 'winning-pot',
      title: 'Winning the Pot',
      message:
        'The flop comes and you bet 3bb. The big blind folds, so you win the pot. You began this hand with 100bb and now have 103bb: a gain of 3bb.',
      script: YOU_WIN_THE_POT,
    },
    {
      id: 'pot-odds-intro',
      title: 'The Price of a Call',
      message:
        'To call a bet, you pay a price. Compare it with the pot you can win: that’s called pot odds. The bigger the bet, the worse your price.',
      change: { board: [] },
    },
    {
      id: 'pot-odds-example',
      title: 'A Pot-Sized Bet',
      message:
        'The pot is 10bb and your opponent bets 10bb. You pay 10bb to win 20bb. So a call pays off if you win more than one time in three.',
      change: { ...headsUp({ stackAmount: 100 }, { stackAmount: 90, streetBet: 10 }, 10), potEffect: 'glow' },
    },
    {
      id: 'effective-stack',
      title: 'The Effective Stack',
      message:
        'You have 120bb, the big blind has 75bb. You can’t win or lose more than 75bb against each other. The smaller stack is called the effective stack.',
      change: headsUp({ stackAmount: 120, effects: ['glow'] }, { stackAmount: 75, effects: ['glow', 'bright-stack'] }),
    },
    {
      id: 'effective-quiz',
      title: 'Quick Check',
      quiz: {
        question: 'You have 120bb and your opponent has 75bb. What is the effective stack?',
        options: ['75bb', '120bb', '195bb'],
        correct: 0,
      },
    },
    {
      id: 'stack-depth',
      title: 'Deep or Short?',
      message:
        'Deep stacks leave room to bet on the flop, the turn and the river. With short stacks, one or two bets take all your chips, so you must decide early.',
      change: DEEP,
      toggle: [
        { label: 'Deep (100bb)', table: DEEP },
        { label: 'Short (20bb)', table: SHORT },
      ],
    },
    {
      id: 'quick-fire-1',
      title: 'Quick Fire',
      quiz: {
        question: 'You have $80 and the big blind is $2. How big is your stack?',
        options: ['40bb', '80bb', '160bb'],
        correct: 0,
      },
      change: inMoney(80, '$80'),
    },
    {
      id: 'quick-fire-2',
      title: 'Quick Fire',
      quiz: {
        question: 'The pot is 10bb. You bet 5bb and your opponent calls. How big is the pot now?',
        options: ['15bb', '20bb', '25bb'],
        correct: 1,
      },
      change: headsUp({ stackAmount: 100, streetBet: 5 }, { stackAmount: 100, streetBet: 5 }, 10),
    },
    {
      id: 'quick-fire-3',
      title: 'Quick Fire',
      quiz: {
        question: 'You have 50bb and your opponent has 85bb. What is the effective stack?',
        options: ['50bb', '85bb', '135bb'],
        correct: 0,
      },
      change: stacks(50, 85),
    },
    {
      id: 'quick-fire-4',
      title: 'Quick Fire',
      quiz: {
        question: 'You have $200 and the big blind is $5. How big is your stack?',
        options: ['20bb', '40bb', '100bb'],
        correct: 1,
      },
      change: inMoney(200, '$200'),
    },
    {
      id: 'quick-fire-5',
      title: 'Quick Fire',
      quiz: {
        question: 'The pot is 6bb. You bet 6bb and your opponent calls. How big is the pot now?',
        options: ['12bb', '18bb', '24bb'],
        correct: 1,
      },
      change: headsUp({ stackAmount: 100, streetBet: 6 }, { stackAmount: 100, streetBet: 6 }, 6),
    },
    {
      id: 'quick-fire-6',
      title: 'Quick Fire',
      quiz: {
        question: 'You have 100bb and your opponent has 35bb. What is the effective stack?',
        options: ['35bb', '65bb', '100bb'],
        correct: 0,
      },
      change: stacks(100, 35),
    },
    {
      id: 'quick-fire-7',
      title: 'Quick Fire',
      quiz: {
        question: 'You have $25 and the big blind is $0.50. How big is your stack?',
        options: ['25bb', '50bb', '100bb'],
        correct: 1,
      },
      change: inMoney(25, '$25'),
    },
    {
      id: 'quick-fire-8',
      title: 'Quick Fire',
      quiz: {
        question: 'The pot is 15bb. You bet 7.5bb and your opponent folds. How much do you win?',
        options: ['7.5bb', '15bb', '22.5bb'],
        correct: 1,
      },
      change: headsUp({ stackAmount: 100, streetBet: 7.5 }, { stackAmount: 100 }, 15),
    },
    {
      id: 'quick-fire-9',
      title: 'Quick Fire',
      quiz: {
        question: 'You and your opponent have 60bb each. What is the effective stack?',
        options: ['30bb', '60bb', '120bb'],
        correct: 1,
      },
      change: stacks(60, 60),
    },
    {
      id: 'quick-fire-10',
      title: 'Quick Fire',
      quiz: {
        question: 'You have $1,000 and the big blind is $10. How big is your stack?',
        options: ['10bb', '100bb', '1,000bb'],
        correct: 1,
      },
      change: inMoney(1000, '$1,000'),
    },
    {
      id: 'complete',
      title: 'Well Done! 🎉',
      message: 'You now understand pot, stack, and effective stack — key building blocks for poker strategy!',
      script: [{ at: 0, confetti: true, sound: 'fanfare' }],
    },
  ]),
}
