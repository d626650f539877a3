/*
 * Plays one scripted hand of six-handed Hold'em, in which the learner sits in the CO seat and
 * meets the big blind at showdown. The scenes start from one table, and their scripts change only
 * the fields they name, at times given by at. A choice with a hint is a wrong one, while the right
 * one has a script whose last moment sets next. The amounts are written out, not computed, so a
 * changed bet means new stacks and pots in the bets after it. The board grows from shared card
 * lists, and the showdown marks cards by their index in them.
 */
import type { CardId } from '../../core/cards'
import type { SeatName } from '../../core/seats'
import type { SeatSlot } from '../../table/places'
import type { TableSeat } from '../../table/poker-table'
import { USUAL_RULES, type Choice, type Lesson, type Moment, type Script } from '../player/lesson'
import { FOLDED, type LessonTable } from '../player/lesson-table'
import { playOn } from '../player/scene-tables'

/**
 * The flop scene deals this list card by card: for cards 1, 2 and 3 it takes slice(0, cards) at
 * 100, 700 and 1300. The order here is therefore the order in which the cards appear.
 */
const FLOP: readonly CardId[] = ['d1', 'c8', 's5']
/**
 * Shown by the last moment of the flop bet, so the turn card is already out when the turn scene
 * describes it.
 */
const TURN: readonly CardId[] = [...FLOP, 'h3']
/**
 * Dealt at the start of the river scene, 600 before the big blind checks. The indexes in USED
 * count into this list: 0 is d1, 1 is c8 and 4 is d9. Reordering the cards, or adding one before
 * the last, would mark the wrong ones.
 */
const RIVER: readonly CardId[] = [...TURN, 'd9']
/** Of the board, both players use the ace, the eight and the nine. */
const USED = [0, 1, 4]

/**
 * Gives the fields that all six seats share. The button and the blinds spread the result and add
 * dealer or streetBet, so the stack passed in for a blind must already be short of what it posted.
 */
const seat = (label: string, cssClass: SeatSlot, stackAmount: number): TableSeat => ({
  label,
  cssClass,
  stackAmount,
  active: true,
  cards: ['bc'],
})

/**
 * The table just after the blinds are posted. The pot of 1.5 already counts the 0.5 and the 1 that
 * still lie in front of SB and BB, and their stacks of 99.5 and 99 make up 100 with those bets.
 * The learner's seat is labelled YOU but its key is CO, and scripts must use the key.
 */
const TABLE: LessonTable = {
  players: 6,
  pot: 1.5,
  board: [],
  seats: {
    CO: seat('YOU', 'bottomPlayer', 100),
    BTN: { ...seat('BTN', 'leftPlayer2', 100), dealer: true },
    SB: { ...seat('SB', 'leftPlayer1', 99.5), streetBet: 0.5 },
    BB: { ...seat('BB', 'topPlayer', 99), streetBet: 1 },
    LJ: seat('LJ', 'rightPlayer1', 100),
    HJ: seat('HJ', 'rightPlayer2', 100),
  },
}

/**
 * Gives two moments for the caller to spread into a script: the word Fold at the given time, then
 * the FOLDED state 900 later. A fold at 1600 is thus complete at 2500, so whatever ends the script
 * has to come after that.
 */
const fold = (name: SeatName, at: number): Script => [
  { at, table: { seats: { [name]: { action: 'Fold' } } } },
  { at: at + 900, table: { seats: { [name]: FOLDED } } },
]

/**
 * The learner raises to 2.5, BTN and SB fold, and BB calls. BB had 1 in already, so it adds 1.5
 * and its stack goes from 99 to 97.5, the same as the learner's. The pot becomes 2.5 + 2.5 + 0.5 =
 * 5.5, with the small blind's chips left in. The moments are not listed in order of time: SB is
 * done folding at 2500, but the call listed after it comes at 2400.
 */
const RAISE: Script = [
  { at: 0, table: { seats: { CO: { action: 'Raise', streetBet: 2.5, stackAmount: 97.5 } } }, sound: 'chip' },
  ...fold('BTN', 800),
  ...fold('SB', 1600),
  {
    at: 2400,
    table: { pot: 5.5, seats: { BB: { action: 'Call', streetBet: 2.5, stackAmount: 97.5 } } },
    sound: 'chip',
  },
  { at: 3300, table: { streetOver: true }, next: true },
]

/** Both put in the bet, which leaves them the same stack. */
const bet = (streetBet: number, stackAmount: number, pot: number, end: Moment = {}): Script => [
  { at: 0, table: { seats: { CO: { action: 'Bet', streetBet, stackAmount } } }, sound: 'chip' },
  { at: 800, table: { pot, seats: { BB: { action: 'Call', streetBet, stackAmount } } }, sound: 'chip' },
  { at: 1600, ...end, table: { ...end.table, streetOver: true }, next: true },
]

/**
 * Has no time of its own, since the scenes differ: the flop and the turn use it at 0, the river at
 * 600, after the card. They spread it behind their at, so an at added here would override theirs.
 */
const BIG_BLIND_CHECKS: Moment = { table: { seats: { BB: { action: 'Check' } } }, sound: 'check' }

/**
 * The wrong choice on the flop, turn and river alike. Its hint speaks of a strong pair, which
 * holds on all three streets because the learner keeps top pair throughout.
 */
const CHECK: Choice = {
  action: 'Check',
  hint: 'A check wins you no extra chips. Your pair is strong, so bet.',
}

/**
 * Used twice: as the remark of the last showdown phase and again at time 0 of the closing scene,
 * so the result reads the same in both. The king decides because the other four cards match:
 * A-A-K-9-8 against A-A-Q-9-8.
 */
const YOU_WIN = { text: 'You win! You both have a pair of aces, and your king beats the queen.', good: true }

/** One hand, from the deal to the showdown. */
export const INTRO_TO_HOLDEM: Lesson = {
  ...USUAL_RULES,
  finishCaption: 'Back to Fundamentals',
  finishReturnDelay: 0,
  scenes: playOn(TABLE, [
    {
      id: 'welcome',
      title: 'Welcome',
      message:
        'You’ll play one hand of Texas Hold’em, from the first card to the last. When it’s your turn, you choose. If you choose wrong, you get a hint and try again.',
    },
    {
      id: 'deal',
      title: 'Your Two Cards',
      message: 'Every player gets two cards that nobody else may see. Take a look at yours.',
      hint: 'Tap your cards',
      change: { seats: { CO: { effects: ['glow'] } } },
      tap: {
        target: 'bottom-hand',
        script: [
          { at: 0, table: { seats: { CO: { cards: ['s1', 's13'] } } } },
          { at: 800, next: true },
        ],
      },
    },
    {
      id: 'blinds',
      title: 'The Blinds',
      message:
        'Two players had to pay before the deal: 0.5 from the small blind (SB) and 1 from the big blind (BB). That starts the pot, the chips you all play for.',
      change: { seats: { SB: { effects: ['bright-chips'] }, BB: { effects: ['bright-chips'] } } },
    },
    {
      id: 'preflop-action',
      title: 'Who Goes First',
      message:
        'The player after the big blind goes first, then the turn moves clockwise. The seats LJ and HJ fold: they give up their cards. You’re next.',
      script: [...fold('LJ', 1000), ...fold('HJ', 2000)],
      opensAfterScript: true,
    },
    {
      id: 'preflop',
      title: 'Your First Decision',
      message:
        'Ace and king is one of the best hands to start with. You can fold (give up), call (pay 1 to stay in) or raise (bet more). What do you do?',
      choices: [
        { action: 'Fold', hint: 'Folding throws away one of the best starting hands. Raise instead.' },
        {
          action: 'Call',
          hint: 'Calling lets the others stay in for little. This hand is strong enough to raise.',
        },
        {
          action: 'Raise',
          praise: 'Good choice. You raise to 2.5, and the others must match it to stay in.',
          script: RAISE,
        },
      ],
    },
    {
      id: 'preflop-result',
      title: 'One Opponent Left',
      message:
        'Only the big blind called your raise. The pot is now 5.5, and it’s just the two of you. That’s called heads-up.',
    },
    {
      id: 'flop',
      title: 'The Flop',
      message:
        'The flop is three cards that you both can use. The ace makes a pair with yours. It’s the highest card on the table, so you have top pair.',
      script: [1, 2, 3].map(cards => ({
        at: cards * 600 - 500,
        table: { board: FLOP.slice(0, cards) },
        sound: 'cardDealt',
      })),
    },
    {
      id: 'flop-action',
      title: 'Your Move',
      message:
        'The big blind checks, which means passing without a bet. You can check too, or you can bet. What do you do?',
      script: [{ at: 0, ...BIG_BLIND_CHECKS }],
      choices: [
        CHECK,
        {
          action: 'Bet',
          praise: 'Good choice. Betting a strong hand so that weaker hands pay you is called a value bet.',
          script: bet(1.8, 95.7, 9.1, { table: { board: TURN }, sound: 'cardDealt' }),
        },
      ],
    },
    {
      id: 'turn',
      title: 'The Turn',
      message:
        'The big blind called your bet. The fourth card, the turn, is a three. It changes nothing for you: you still have top pair.',
    },
    {
      id: 'turn-action',
      title: 'Your Move Again',
      message: 'The big blind checks again. You still have a pair of aces. What do you do?',
      script: [{ at: 0, ...BIG_BLIND_CHECKS }],
      choices: [CHECK, { action: 'Bet', script: bet(11.8, 83.9, 32.7) }],
    },
    {
      id: 'river',
      title: 'The River',
      message:
        'The river is the last card, and now comes the last round of betting. The big blind checks. What do you do?',
      script: [
        { at: 0, table: { board: RIVER }, sound: 'cardDealt' },
        { at: 600, ...BIG_BLIND_CHECKS },
      ],
      opensAfterScript: true,
      choices: [CHECK, { action: 'Bet', script: bet(32.7, 51.2, 98.1) }],
    },
    {
      id: 'showdown',
      title: 'The Showdown',
      message:
        'Now the cards are shown. Each of you has seven to choose from: your own two and the five on the table. The best five cards win.',
      phases: [
        {
          table: {
            seats: { BB: { cards: ['c1', 'h12'], effects: ['below'], markedCards: [0, 1] } },
            markedBoard: USED,
          },
          sound: 'cardDealt',
          remark: { text: 'The big blind has ace-queen. That makes A‑A‑Q‑9‑8: a pair of aces, then a queen.' },
          button: 'Show Your Hand',
        },
        {
          table: { seats: { BB: { markedCards: [] }, CO: { markedCards: [0, 1] } } },
          sound: 'cardDealt',
          remark: { text: 'You have ace-king. That makes A‑A‑K‑9‑8: a pair of aces, then a king.' },
          button: 'See Winner',
        },
        {
          table: { seats: { CO: { markedCards: [], isWinner: true } }, markedBoard: [] },
          sound: 'fanfare',
          confetti: true,
          remark: YOU_WIN,
          button: 'Continue',
        },
      ],
    },
    {
      id: 'complete',
      title: 'Lesson Complete',
      message:
        'That was a whole hand: blinds, flop, turn, river and showdown. Many hands end earlier, when all players but one have folded. Next, learn which hands beat which.',
      change: { seats: { BB: { effects: ['below'] } } },
      script: [{ at: 0, remark: YOU_WIN }],
    },
  ]),
}
