/*
 * Holds the lesson on the five poker actions as plain data: small building blocks first, then
 * ACTIONS, whose scenes are put together from them. `table` seats you and the big blind; a flop
 * from `onTheFlop` is spread over its empty pot and board, and `seats` comes after that spread, so
 * the flop argument can't replace it. `toTry` turns a choice list into a hint and choices in which
 * only the wanted action carries a script. That script sits inside the choice, so spreading the
 * result into a scene leaves the scene's own opening `script` in place.
 */
import type { CardId } from '../../core/cards'
import type { TableSeat } from '../../table/poker-table'
import { USUAL_RULES, type ActionName, type Lesson, type Script } from '../player/lesson'
import type { LessonTable } from '../player/lesson-table'

/**
 * Wraps each name in an object and keeps the order given: choices('Check', 'Bet') becomes [{
 * action: 'Check' }, { action: 'Bet' }]. The entries have no script; `toTry` adds one to a single
 * entry later. Because the parameters are typed as ActionName, a misspelt action fails to compile
 * instead of reaching a scene.
 */
const choices = (...actions: ActionName[]) => actions.map(action => ({ action }))
/**
 * The options while there is no bet to match. The check and bet scenes pass this list through
 * `toTry`, and the no-bet-actions scene uses it as it is, so a change here shows in all three.
 * They can share it because `toTry` maps to new objects; a script written into these entries would
 * turn up in the no-bet-actions scene too.
 */
const NOBODY_HAS_BET = choices('Check', 'Bet')
/**
 * The options once there is a bet to match, for the fold, call and raise scenes through `toTry`
 * and for facing-bet-actions directly. The action given to `toTry` has to be in the list passed
 * with it. toTry('Check', CHECK, SOMEBODY_HAS_BET) would compile, but the hint would ask for Check
 * while none of Fold, Call and Raise carried a script.
 */
const SOMEBODY_HAS_BET = choices('Fold', 'Call', 'Raise')

/** You on the button, against the big blind. */
const table = (cards: readonly CardId[], bigBlind: Partial<TableSeat> = {}, flop: Partial<LessonTable> = {}) =>
  ({
    players: 6 as const,
    pot: 0,
    board: [],
    ...flop,
    seats: {
      BTN: { label: 'BTN', cssClass: 'bottomPlayer', active: true, dealer: true, cards, stackAmount: 87 },
      BB: { label: 'BB', cssClass: 'topPlayer', active: true, cards: ['bc'], stackAmount: 74, ...bigBlind },
    },
  }) satisfies LessonTable

/**
 * The three board cards stay the same and only the pot differs: 27 in the fold, call and bet
 * scenes, 5.5 in the check and raise scenes. Your hole cards depend on this board: h8 and s8 join
 * c8 as three eights, while h1 and s13 match nothing. A new board card must not repeat one of your
 * cards in those scenes, or the same card lies on the table twice. The five-actions-overview scene
 * passes no flop and so keeps pot 0 and an empty board.
 */
const onTheFlop = (pot: number): Partial<LessonTable> => ({ pot, board: ['d10', 'c8', 's5'] })

/**
 * Opens the check and bet scenes, whose tables give BB no `streetBet`. The step names just the one
 * field that changes on BB's seat, not a whole table, so your cards, the pot and the board still
 * come from the scene. The check scene also sets `opensAfterScript`; the bet scene uses the same
 * script without it.
 */
const BIG_BLIND_CHECKS: Script = [
  { at: 450, table: { seats: { BB: { action: 'Check' } } }, sound: 'check', remark: { text: 'BB checked.' } },
]
/**
 * Opens the call and raise scenes. It sets BB's action but no amount: the chips come from the
 * scene's `table` call, 13 for the call and 2 for the raise, and belong to the table before this
 * step at 450. A scene that uses this script therefore has to give BB a `streetBet` itself. The
 * pot isn't changed here either.
 */
const BIG_BLIND_BETS: Script = [
  { at: 450, table: { seats: { BB: { action: 'Bet' } } }, sound: 'chip', remark: { text: 'BB bet.' } },
]

/**
 * Runs from the Fold choice. At 0 your seat turns inactive and your two cards give way to the
 * single 'bc' that BB's seat also holds. Neither `streetBet` nor the pot is touched, because a
 * fold pays nothing: the pot stays at 27. The step at 800 has a time and no change, so the
 * script's last entry lies well after the fold itself.
 */
const FOLD: Script = [
  { at: 0, table: { seats: { BTN: { action: 'Fold', active: false, cards: ['bc'] } } } },
  { at: 800 },
]
/**
 * Your own check, the counterpart of BIG_BLIND_CHECKS: it changes BTN instead of BB and starts at
 * 0, since it answers your choice and not the opening of a scene. There is no `streetBet` and no
 * pot step, so the pot of 5.5 stays as it is. It ends at 800 like the fold and the chip scripts.
 */
const CHECK: Script = [{ at: 0, table: { seats: { BTN: { action: 'Check' } } }, sound: 'check' }, { at: 800 }]
/**
 * Builds the script for Call, Bet and Raise: your chips appear at 0 and the pot changes at 500.
 * `pot` is the new total, not an amount to add, and nothing computes it, so the caller must keep
 * the sum right: 27 + 13 = 40 for the call and the bet, 5.5 + 6 = 11.5 for the raise. `streetBet`
 * is your whole bet in the round, so the raise over 2 passes 6, not the 4 on top. `action` is a
 * plain string here, so the compiler doesn't catch a misspelt one as it does in `choices`.
 */
const putIn = (action: string, streetBet: number, pot: number): Script => [
  { at: 0, table: { seats: { BTN: { action, streetBet } } }, sound: 'chip' },
  { at: 500, table: { pot } },
  { at: 800 },
]

/** Only one action can be tried; the others stand beside it. */
const toTry = (wanted: ActionName, script: Script, among: readonly { action: ActionName }[]) => ({
  hint: `Tap ${wanted} to see what happens`,
  choices: among.map(({ action }) => (action === wanted ? { action, script } : { action })),
})

/** The five things that a player can do. */
export const ACTIONS: Lesson = {
  ...USUAL_RULES,
  quizAdvanceDelay: 1000,
  wrongAnswerResetDelay: 1200,
  gradedBy: 'rightAnswers',
  grades: [
    { from: 10, text: 'Perfect! 10/10! You really know your actions!' },
    { from: 8, text: "Great job! {rightAnswers}/10! You've got the basics down solid." },
    { from: 6, text: 'Good effort! {rightAnswers}/10. Keep practicing!' },
    { from: 0, text: "{rightAnswers}/10. Review the actions and try again — you'll get it!" },
  ],
  underGrade: [
    { text: 'Best streak: {bestStreak} in a row' },
    { upToStreak: 3, text: 'Tip: Try the Quick Fire round again to improve your streak!' },
  ],
  // The grade brings confetti whatever it says.
  confettiMinStreak: Infinity,
  finishReturnDelay: 1500,
  navigationLock: 250,
  arrows: 'play',
  streakCaption: 'Streak:',
  scenes: [
    {
      id: 'welcome',
      title: 'Five Actions',
      message:
        'Everything you do at the table is one of five actions. Here you try each one, then learn when to use it.',
      allActions: true,
      script: [{ at: 200, sound: 'cardDealt' }],
    },
    {
      id: 'five-actions-overview',
      title: 'What Can You Do?',
      message:
        'The five actions are fold, check, call, bet and raise. Here your opponent, the big blind (BB), has bet 13. Let’s see how you can answer.',
      table: table(['h13', 'h9'], { streetBet: 13, action: 'Bet' }),
      script: [{ at: 0, sound: 'chip', remark: { text: 'BB has bet.' } }],
    },
    {
      id: 'fold',
      title: 'Fold',
      message: 'A fold gives up your hand. You don’t pay the 13, but you can’t win this pot.',
      table: table(['h13', 'h9'], { streetBet: 13 }, onTheFlop(27)),
      ...toTry('Fold', FOLD, SOMEBODY_HAS_BET),
    },
    {
      id: 'check',
      title: 'Check',
      message:
        'A check passes without a bet. You stay in the hand and pay nothing. You can check only when there is no bet to match.',
      table: table(['h1', 's13'], {}, onTheFlop(5.5)),
      script: BIG_BLIND_CHECKS,
      opensAfterScript: true,
      ...toTry('Check', CHECK, NOBODY_HAS_BET),
    },
    {
      id: 'call',
      title: 'Call',
      message: 'A call matches a bet. Your opponent bets 13, so you put in 13 too and stay in the hand.',
      table: table(['s11', 's10'], { streetBet: 13 }, onTheFlop(27)),
      script: BIG_BLIND_BETS,
      ...toTry('Call', putIn('Call', 13, 40), SOMEBODY_HAS_BET),
    },
    {
      id: 'bet',
      title: 'Bet',
      message: 'A bet puts in the first chips of a round. You bet 13, and your opponent must match it to stay in.',
      table: table(['h8', 's8'], {}, onTheFlop(27)),
      script: BIG_BLIND_CHECKS,
      ...toTry('Bet', putIn('Bet', 13, 40), NOBODY_HAS_BET),
    },
    {
      id: 'raise',
      title: 'Raise',
      message:
        'A raise makes a bet bigger. Your opponent bets 2 and you make it 6. Staying in now costs your opponent 4 more.',
      table: table(['h8', 's8'], { streetBet: 2 }, onTheFlop(5.5)),
      script: BIG_BLIND_BETS,
      ...toTry('Raise', putIn('Raise', 6, 11.5), SOMEBODY_HAS_BET),
    },
    {
      id: 'action-rules-intro',
      title: 'Your Options',
      message:
        'You never have all five to choose from. What you can do depends on one thing: has anyone bet in this round?',
    },
    {
      id: 'no-bet-actions',
      title: 'Nobody Has Bet',
      message:
        'You can check and stay in for free, or you can bet. There’s no reason to fold, because checking costs nothing.',
      choices: NOBODY_HAS_BET,
    },
    {
      id: 'facing-bet-actions',
      title: 'Someone Has Bet',
      message:
        'You can fold, call or raise. You can’t check, because there is a bet to match. Before the flop, the big blind counts as a bet.',
      choices: SOMEBODY_HAS_BET,
    },
    {
      id: 'strategy-intro',
      title: 'When to Use Them',
      message: 'Now you know what each action does. Next you learn when each one is a good idea.',
    },
    {
      id: 'when-fold',
      title: 'When to Fold',
      message: 'Fold when someone has bet and your hand isn’t worth the price. Good players fold most of their hands.',
    },
    {
      id: 'when-check',
      title: 'When to Check',
      message: 'Check when nobody has bet and your hand is too weak to bet. You may see the next card for free.',
    },
    {
      id: 'when-call',
      title: 'When to Call',
      message:
        'Call when your hand is good enough to continue, but not to raise. Or call when the price is low and one more card could make it strong.',
    },
    {
      id: 'when-bet',
      title: 'When to Bet',
      message:
        'Bet a strong hand so that weaker hands pay you: a value bet. Or bet a weak hand to make better ones fold: a bluff.',
      note: 'There are more reasons to bet. Start with these two.',
    },
    {
      id: 'when-raise',
      title: 'When to Raise',
      message:
        'Raise with a strong hand to win a bigger pot. Now and then you can also raise with a weak one, as a bluff.',
    },
    {
      id: 'quiz-available-actions',
      title: 'What Is Allowed?',
      quiz: {
        question: 'Nobody has bet. What can you do?',
        options: ['Check or bet', 'Check or call', 'Call or raise'],
        correct: 0,
      },
    },
    {
      id: 'practice-preflop',
      title: 'Before the Flop',
      message:
        'You sit in the cutoff (CO). Everyone before you has folded. Only the blinds have put in chips: 0.5 and 1.',
      quiz: {
        question: 'What can you do?',
        options: ['Check, bet or raise', 'Fold, call or raise', 'Fold, check or call'],
        correct: 1,
        explanation: 'The big blind counts as a bet.',
      },
    },
    {
      id: 'practice-checked-to',
      title: 'On the Flop',
      message: 'You have one opponent left. The flop is dealt, and your opponent checks.',
      quiz: {
        question: 'What can you do?',
        options: ['Fold or call', 'Check or bet', 'Call or raise'],
        correct: 1,
        explanation: 'Nobody has bet, so checking is free.',
      },
    },
    {
      id: 'sizing-intro',
      title: 'How Much to Bet',
      message:
        'When you bet, you also choose how much. A big bet makes more hands fold, but you risk more chips. A small bet risks less and gets more calls.',
    },
    {
      id: 'common-sizes',
      title: 'Common Bet Sizes',
      message: 'Players compare a bet with the pot. These are the usual sizes when the pot is 10 big blinds (10bb).',
      note: 'A smaller bet gives your opponent a better price to call.',
      betSizes: [
        { name: 'Small', betSize: 3, description: 'about 33% (1/3)' },
        { name: 'Medium', betSize: 5, description: '50% (1/2)' },
        { name: 'Large', betSize: 7.5, description: '75% (3/4)' },
        { name: 'Pot', betSize: 10, description: '100%' },
        { name: 'Overbet', betSize: 15, description: '150%' },
      ],
    },
    {
      id: 'quiz-fold',
      title: 'True or False?',
      quiz: {
        question: 'After a fold you can still win the pot.',
        options: ['True', 'False'],
        correct: 1,
        explanation: 'A fold ends the hand for you.',
      },
    },
    {
      id: 'quiz-check-vs-call',
      title: 'Check or Call?',
      quiz: {
        question: 'What is the difference between a check and a call?',
        options: [
          'A check needs no bet, a call matches one',
          'A check matches a bet, a call needs none',
          'None: both let you stay in without paying',
        ],
        correct: 0,
      },
    },
    {
      id: 'quiz-preflop-special',
      title: 'Why Not Check?',
      quiz: {
        question: 'Why can’t most players check before the flop?',
        options: ['The blinds count as a bet', 'No shared cards are out yet', 'Only the dealer may check'],
        correct: 0,
        explanation: 'You must at least match the big blind.',
      },
    },
    {
      id: 'quick-fire-1',
      title: 'Quick Fire',
      quiz: { question: 'Which action gives up your hand?', options: ['Fold', 'Check', 'Call'], correct: 0 },
    },
    {
      id: 'quick-fire-2',
      title: 'Quick Fire',
      quiz: {
        question: 'Nobody has bet, and you don’t want to bet either. What do you do?',
        options: ['Fold', 'Check', 'Call'],
        correct: 1,
      },
    },
    {
      id: 'quick-fire-3',
      title: 'Quick Fire',
      quiz: { question: 'Which action matches a bet?', options: ['Check', 'Call', 'Raise'], correct: 1 },
    },
    {
      id: 'quick-fire-4',
      title: 'Quick Fire',
      quiz: { question: 'Which action starts the betting?', options: ['Call', 'Bet', 'Raise'], correct: 1 },
    },
    {
      id: 'quick-fire-5',
      title: 'Quick Fire',
      quiz: { question: 'Which action makes a bet bigger?', options: ['Call', 'Raise', 'Check'], correct: 1 },
    },
    {
      id: 'quick-fire-6',
      title: 'Quick Fire',
      quiz: { question: 'The pot is 10bb. How much is a half-pot bet?', options: ['5bb', '7.5bb', '10bb'], correct: 0 },
    },
    {
      id: 'quick-fire-7',
      title: 'Quick Fire',
      quiz: {
        question: 'Your opponent has bet. What can you do?',
        options: ['Fold, check or call', 'Fold, call or raise', 'Check, bet or raise'],
        correct: 1,
      },
    },
    {
      id: 'quick-fire-8',
      title: 'Quick Fire',
      quiz: {
        question: 'You bet a weak hand to make your opponent fold. What is that called?',
        options: ['A bluff', 'A value bet', 'An overbet'],
        correct: 0,
      },
    },
    {
      id: 'quick-fire-9',
      title: 'Quick Fire',
      quiz: { question: 'The pot is 10bb. How much is a pot-sized bet?', options: ['5bb', '10bb', '20bb'], correct: 1 },
    },
    {
      id: 'quick-fire-10',
      title: 'Quick Fire',
      quiz: {
        question: 'When can you raise?',
        options: ['When nobody has bet', 'When someone has bet', 'Whenever it’s your turn'],
        correct: 1,
      },
    },
    { id: 'quick-fire-complete', title: 'Your Result', script: [{ at: 0, confetti: true }] },
    {
      id: 'complete',
      title: 'Lesson Complete',
      message:
        'Fold to give up, check to pass, bet to start, call to match a bet, raise to make it bigger. Before you act, ask yourself: has anyone bet?',
    },
  ],
}
