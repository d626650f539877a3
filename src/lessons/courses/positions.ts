/*
 * Teaches the nine seats and their order of action, first with explanations, then with two check
 * questions and ten quick-fire ones. The table is built from seatsAround, so each seat's name and
 * slot come from one place, and only BTN gets the dealer mark. ALL_SEATS also serves as the order
 * before the flop, so it has to run from EP1 to BB as that scene says. In a quiz, correct is a
 * zero-based index into options and must move with the answer. The grades run from the highest
 * threshold down to 0, and their "/10" is plain text that matches the ten quick-fire scenes.
 */
import { ALL_SEATS, POSTFLOP_ORDER, type SeatName } from '../../core/seats'
import { seatsAround } from '../../table/places'
import { USUAL_RULES, type Lesson } from '../player/lesson'
import type { LessonTable, TableChange } from '../player/lesson-table'
import { playOn } from '../player/scene-tables'

/** Nine seats without cards or chips, the button at the bottom. */
const TABLE: LessonTable = {
  players: 9,
  pot: 0,
  board: [],
  seats: Object.fromEntries(
    seatsAround(9, 'BTN').map(({ seat, slot }) => [
      seat,
      { label: seat, cssClass: slot, active: true, cards: [], dealer: seat === 'BTN' },
    ]),
  ),
}

/**
 * Builds a table change that gives the named seats the lit effect and says nothing about the
 * others. For example, lit('LJ', 'HJ') yields seats with two entries, LJ and HJ, each holding
 * effects: ['lit']. The order of the names makes no difference to which seats light up, and a name
 * given twice still makes one entry, because the seat is the key. With no names the result is an
 * empty seats object. Scenes pass it as their change, and the scene on all positions spreads
 * ALL_SEATS into it, so a seat added to that list is lit there too.
 */
const lit = (...seats: readonly SeatName[]): TableChange => ({
  seats: Object.fromEntries(seats.map(seat => [seat, { effects: ['lit'] }])),
})

/** Who sits where, and who acts when. */
export const POSITIONS: Lesson = {
  ...USUAL_RULES,
  grades: [
    { from: 7, text: '🔥 Amazing! Best streak: {bestStreak}/10. You really know your positions!' },
    { from: 3, text: "👍 Nice work! Best streak: {bestStreak}/10. You're getting the hang of it." },
    {
      from: 0,
      text: 'Best streak: {bestStreak}/10. Consider going through the lesson again to strengthen your knowledge.',
    },
  ],
  scenes: playOn(TABLE, [
    {
      id: 'welcome',
      title: 'What Is a Position?',
      message:
        'Your position is your seat at the table. It decides when you act. Acting late is an advantage: you see what the others do first.',
    },
    {
      id: 'table-sizes',
      title: 'Table Sizes',
      message: 'Most tables have nine or six seats. This lesson uses nine, so you meet every position.',
    },
    {
      id: 'the-button',
      title: 'The Dealer Button',
      message:
        'The player with the D acts last from the flop on. That makes it the best seat. After each hand, the D and all positions move one seat clockwise.',
      hint: 'Tap the dealer button to continue',
      tap: { target: 'dealer', script: [{ at: 0, next: true }] },
    },
    {
      id: 'all-positions',
      title: 'The Nine Seats',
      message:
        'Clockwise from the bottom: button (BTN), small blind (SB), big blind (BB), early positions (EP1, EP2, EP3), lojack (LJ), hijack (HJ) and cutoff (CO).',
      change: lit(...ALL_SEATS),
    },
    {
      id: 'early-position',
      title: 'Early Position',
      message:
        'Before the flop, EP1, EP2 and EP3 act first. With so many players still to come, they should play only strong hands. That’s called playing tight.',
      change: lit('EP1', 'EP2', 'EP3'),
    },
    {
      id: 'middle-position',
      title: 'Middle Position',
      message:
        'LJ and HJ come next. Fewer players are left to act after them, so they can play a few more hands than the early seats.',
      change: lit('LJ', 'HJ'),
    },
    {
      id: 'late-position',
      title: 'Late Position',
      message:
        'CO and BTN are the best seats. When everyone before them has folded, a raise often wins the blinds right away.',
      change: lit('CO', 'BTN'),
    },
    {
      id: 'the-blinds',
      title: 'The Blinds',
      message:
        'SB and BB must bet before the cards are dealt. They act last before the flop but first after it. That makes these seats hard to play.',
      change: lit('SB', 'BB'),
    },
    {
      id: 'action-order-preflop',
      title: 'Before the Flop',
      message: 'EP1 starts, right after the blinds. The action moves clockwise, and BB acts last.',
      hint: 'Watch the action move around the table...',
      turns: ALL_SEATS,
    },
    {
      id: 'action-order-postflop',
      title: 'After the Flop',
      message:
        'Now SB starts and BTN acts last. It stays that way until the hand is over. Players who have folded are skipped.',
      hint: 'Watch the action move around the table...',
      turns: POSTFLOP_ORDER,
    },
    {
      id: 'quiz-preflop-order',
      title: 'Quick Check',
      quiz: { question: 'Who acts first before the flop?', options: ['BTN', 'SB', 'EP1'], correct: 2 },
    },
    {
      id: 'quiz-postflop-order',
      title: 'Quick Check',
      quiz: { question: 'Who acts first on the flop?', options: ['SB', 'EP1', 'BTN'], correct: 0 },
    },
    {
      id: 'why-position-matters',
      title: 'Why Position Matters',
      message:
        'When you act last, you have seen what everyone else did. That helps you decide, and it makes the button the most profitable seat.',
      change: lit('BTN'),
    },
    {
      id: 'quick-fire-1',
      title: 'Quick Fire',
      quiz: { question: 'Which seat has the best position?', options: ['BB', 'BTN', 'EP1'], correct: 1 },
    },
    {
      id: 'quick-fire-2',
      title: 'Quick Fire',
      quiz: {
        question: 'What are EP1, EP2 and EP3 called together?',
        options: ['Late position', 'Early position', 'The blinds'],
        correct: 1,
      },
    },
    {
      id: 'quick-fire-3',
      title: 'Quick Fire',
      quiz: {
        question: 'Which way does the dealer button move after each hand?',
        options: ['Clockwise', 'Counterclockwise', 'Not at all'],
        correct: 0,
      },
    },
    {
      id: 'quick-fire-4',
      title: 'Quick Fire',
      quiz: { question: 'What does LJ stand for?', options: ['Late jack', 'Lojack', 'Left jack'], correct: 1 },
    },
    {
      id: 'quick-fire-5',
      title: 'Quick Fire',
      quiz: {
        question: 'Which seats should play the tightest?',
        options: ['Early position', 'Late position', 'The blinds'],
        correct: 0,
      },
    },
    {
      id: 'quick-fire-6',
      title: 'Quick Fire',
      quiz: {
        question: 'What are CO and BTN called together?',
        options: ['Middle position', 'Late position', 'Early position'],
        correct: 1,
      },
    },
    {
      id: 'quick-fire-7',
      title: 'Quick Fire',
      quiz: { question: 'Which seat acts right before the button?', options: ['HJ', 'CO', 'SB'], correct: 1 },
    },
    {
      id: 'quick-fire-8',
      title: 'Quick Fire',
      quiz: { question: 'What does HJ stand for?', options: ['Half jack', 'Hijack', 'Head jack'], correct: 1 },
    },
    {
      id: 'quick-fire-9',
      title: 'Quick Fire',
      quiz: { question: 'How many positions does this table have?', options: ['6', '9', '10'], correct: 1 },
    },
    {
      id: 'quick-fire-10',
      title: 'Quick Fire',
      quiz: {
        question: 'Who must bet before the cards are dealt?',
        options: ['BTN and CO', 'EP1 and EP2', 'SB and BB'],
        correct: 2,
      },
    },
    { id: 'quick-fire-complete', title: 'Your Result' },
    {
      id: 'complete',
      title: 'Lesson Complete',
      message:
        'You know the nine seats and the order in which they act. Keep one thing in mind: the later you act, the more you know.',
    },
  ]),
}
