/*
 * Teaches the ten poker hands as one data object, from high card up to royal flush, then kickers,
 * then the best five cards out of seven, and ends with ten quick-fire questions and the result.
 * Each scene shows its cards through one field: `hand` for a single hand, `comparison` for two
 * side by side, `best5` for hole cards with a board, `quizHands` for one hand per answer. A card
 * is a suit letter and a rank, where 1 is the ace and 11 to 13 are jack, queen and king. The
 * names, highlights and answers are written by hand, so they must be changed together with the
 * cards.
 */
import { USUAL_RULES, type Lesson } from '../player/lesson'

/**
 * Positions count from 0. `bestFiveIndices` runs through the hole cards first, so 0 and 1 are
 * yours and 2 to 6 are the board: with s1, c7 and d1, h13, s13, c13, h2, the list [0, 2, 3, 4, 5]
 * picks two aces and three kings. `correct` also counts from 0, but `winnerHand: 1` means `hand1`.
 * Where a question has `quizHands`, they stand in the order of its options, so reorder both along
 * with `correct`. Quiz comparisons set no `winnerHand`, and quiz-best-five has '?' as its result,
 * so the data doesn't give the answer away. `moreHands` is ten less the three previewed.
 */
export const HAND_RANKING_TUTORIAL: Lesson = {
  ...USUAL_RULES,
  wrongAnswerResetDelay: 2000,
  answersAtOnce: false,
  explanationWaits: true,
  confettiMinStreak: 4,
  grades: [
    { from: 8, text: '🔥 Perfect! Best streak: {bestStreak}/10. You know your hand rankings!' },
    { from: 4, text: '👍 Great job! Best streak: {bestStreak}/10. Almost there!' },
    {
      from: 0,
      text: "Best streak: {bestStreak}/10. Try the Hand Ranking trainer to practice more — you'll get it! 💪",
    },
  ],
  scenes: [
    {
      id: 'welcome',
      title: 'Which Hand Wins?',
      message:
        'At the end, the players who are left show their cards, and the best hand wins. Here are the top three. You will learn all ten, from the weakest up.',
      rankingPreview: [
        { rank: 1, name: 'Royal Flush', cards: ['s10', 's11', 's12', 's13', 's1'] },
        { rank: 2, name: 'Straight Flush', cards: ['d5', 'd6', 'd7', 'd8', 'd9'] },
        { rank: 3, name: 'Four of a Kind', cards: ['s9', 'h9', 'd9', 'c9', 's1'] },
      ],
      moreHands: 7,
    },
    {
      id: 'all-hands-are-five',
      title: 'Always Five Cards',
      message:
        'A poker hand has five cards. Here you choose them from seven: your own two, called hole cards, and five that everyone can use, the board.',
      best5: {
        holeCards: ['h1', 's13'],
        boardCards: ['d1', 'c10', 's8', 'h5', 'd2'],
        bestFiveIndices: [0, 1, 2, 3, 4],
        resultName: 'Pair of Aces',
        note: 'The two faded cards don’t count.',
      },
    },
    {
      id: 'high-card',
      title: 'High Card',
      message: 'The weakest hand: nothing matches. It is named after its highest card, here the ace.',
      hand: { name: 'Ace High', cards: ['s1', 'h10', 'd7', 'c5', 's3'], highlightIndices: [0] },
    },
    {
      id: 'pair',
      title: 'One Pair',
      message: 'Two cards of the same rank, such as two kings, are a pair. A higher pair beats a lower one.',
      hand: { name: 'Pair of Kings', cards: ['s13', 'h13', 'd9', 'c6', 's2'], highlightIndices: [0, 1] },
    },
    {
      id: 'two-pair',
      title: 'Two Pair',
      message: 'Two pairs in one hand. The higher pair is named first and counts first.',
      hand: {
        name: 'Two Pair, Queens and Sevens',
        cards: ['s12', 'h12', 'd7', 'c7', 's3'],
        highlightIndices: [0, 1, 2, 3],
      },
    },
    {
      id: 'quiz-pair-vs-two-pair',
      title: 'Quick Question',
      comparison: {
        hand1: { name: 'One Pair', cards: ['s1', 'h1', 'd9', 'c6', 's3'] },
        hand2: { name: 'Two Pair', cards: ['s13', 'h13', 'd8', 'c8', 's5'] },
      },
      quiz: { question: 'Which hand is stronger?', options: ['One pair', 'Two pair', 'They tie'], correct: 1 },
    },
    {
      id: 'three-of-a-kind',
      title: 'Three of a Kind',
      message:
        'Three cards of the same rank. Players call them trips. If two of the three are your own cards, they call them a set.',
      hand: { name: 'Three Eights', cards: ['s8', 'h8', 'd8', 'c13', 's5'], highlightIndices: [0, 1, 2] },
    },
    {
      id: 'straight',
      title: 'Straight',
      message:
        'Five ranks in a row, in any suits. The ace can stand at the top, after the king, or at the bottom, before the 2.',
      hand: {
        name: 'Straight, Queen high',
        cards: ['d8', 'c9', 's10', 'h11', 'd12'],
        highlightIndices: [0, 1, 2, 3, 4],
      },
    },
    {
      id: 'straight-wheel',
      title: 'The Lowest Straight',
      message: 'Here the ace counts as 1, so the 5 is the highest card. Every other straight beats this one.',
      hand: { name: 'Straight, Five high', cards: ['s1', 'h2', 'd3', 'c4', 's5'], highlightIndices: [0, 1, 2, 3, 4] },
    },
    {
      id: 'quiz-straight',
      title: 'Quick Question',
      hand: { name: 'K-A-2-3-4', cards: ['s13', 'd1', 'h2', 'c3', 's4'] },
      quiz: {
        question: 'Is this a straight?',
        options: ['Yes', 'No'],
        correct: 1,
        explanation: 'In a straight, the ace is the highest card or the lowest. It can’t stand in the middle.',
      },
    },
    {
      id: 'flush',
      title: 'Flush',
      message:
        'Five cards of one suit, here hearts. They don’t have to be in a row. Between two flushes, the highest card decides.',
      hand: { name: 'Flush, Ace high', cards: ['h1', 'h10', 'h7', 'h4', 'h2'], highlightIndices: [0, 1, 2, 3, 4] },
    },
    {
      id: 'quiz-flush-vs-straight',
      title: 'Quick Question',
      comparison: {
        hand1: { name: 'Straight', cards: ['d6', 'c7', 's8', 'h9', 'd10'] },
        hand2: { name: 'Flush', cards: ['h1', 'h9', 'h7', 'h4', 'h2'] },
      },
      quiz: { question: 'Which hand is stronger?', options: ['Straight', 'Flush', 'They tie'], correct: 1 },
    },
    {
      id: 'full-house',
      title: 'Full House',
      message:
        'Three of a kind and a pair. The three are named first: jacks full of fives. Players also call it a boat.',
      hand: {
        name: 'Full House, Jacks full of Fives',
        cards: ['s11', 'h11', 'd11', 'c5', 's5'],
        highlightIndices: [0, 1, 2, 3, 4],
      },
    },
    {
      id: 'four-of-a-kind',
      title: 'Four of a Kind',
      message: 'All four cards of one rank. Players call them quads. Only two kinds of hands are stronger.',
      hand: { name: 'Four Nines', cards: ['s9', 'h9', 'd9', 'c9', 's1'], highlightIndices: [0, 1, 2, 3] },
    },
    {
      id: 'straight-flush',
      title: 'Straight Flush',
      message: 'A straight and a flush at once: five cards in a row, all of one suit.',
      hand: {
        name: 'Straight Flush, Nine high',
        cards: ['d5', 'd6', 'd7', 'd8', 'd9'],
        highlightIndices: [0, 1, 2, 3, 4],
      },
    },
    {
      id: 'royal-flush',
      title: 'Royal Flush',
      message: 'Ten to ace, all of one suit. This is the highest straight flush. No hand beats it.',
      hand: { name: 'Royal Flush', cards: ['s10', 's11', 's12', 's13', 's1'], highlightIndices: [0, 1, 2, 3, 4] },
    },
    {
      id: 'kicker-intro',
      title: 'Kickers',
      message:
        'What if two players both have a pair of aces? Then their other cards decide, the highest first. These cards are called kickers.',
      hand: { name: 'Pair of Aces', cards: ['s1', 'h1', 'bc', 'bc', 'bc'] },
    },
    {
      id: 'kicker-example',
      title: 'The Kicker Decides',
      message: 'Both players have a pair of aces. The next card decides: the king beats the queen.',
      comparison: {
        hand1: { name: 'Aces, King kicker', cards: ['s1', 'h1', 'd13', 'c8', 's4'], highlightIndices: [0, 1, 2] },
        hand2: { name: 'Aces, Queen kicker', cards: ['c1', 'd1', 'h12', 's7', 'd3'], highlightIndices: [0, 1, 2] },
        winnerHand: 1,
      },
    },
    {
      id: 'quiz-kicker',
      title: 'Quick Question',
      comparison: {
        hand1: { name: 'Player 1', cards: ['s13', 'h13', 'd10', 'c6', 's2'], highlightIndices: [0, 1] },
        hand2: { name: 'Player 2', cards: ['c13', 'd13', 'h10', 's9', 'd4'], highlightIndices: [0, 1] },
      },
      quiz: {
        question: 'Both players have two kings and a 10. Who wins?',
        options: ['Player 1', 'Player 2', 'They tie'],
        correct: 1,
        explanation: 'The kings are equal, and so are the tens. The next card decides: 9 beats 6.',
      },
    },
    {
      id: 'best-five-intro',
      title: 'Five out of Seven',
      message:
        'In hold’em you choose from seven cards: your own two and the five on the board. The best five of them are your hand.',
    },
    {
      id: 'best-five-both-play',
      title: 'Both Your Cards Count',
      message: 'Here you need both hole cards. The board adds a king and two nines.',
      best5: {
        holeCards: ['s13', 'h9'],
        boardCards: ['d13', 'c9', 'd9', 's3', 'h2'],
        bestFiveIndices: [0, 1, 2, 3, 4],
        resultName: 'Full House, Nines full of Kings',
        note: 'Your king and your nine count.',
      },
    },
    {
      id: 'best-five-one-plays',
      title: 'One of Your Cards Counts',
      message: 'Here your ace makes a pair with the ace on the board. The three kings are there for everyone.',
      best5: {
        holeCards: ['s1', 'c7'],
        boardCards: ['d1', 'h13', 's13', 'c13', 'h2'],
        bestFiveIndices: [0, 2, 3, 4, 5],
        resultName: 'Full House, Kings full of Aces',
        note: 'Your ace counts, your seven doesn’t.',
      },
    },
    {
      id: 'best-five-board-plays',
      title: 'The Board Plays',
      message:
        'Sometimes your best five are simply the five on the board. Everyone has them, so the pot is often split.',
      best5: {
        holeCards: ['h5', 'c3'],
        boardCards: ['s1', 'd1', 'h1', 's13', 'd13'],
        bestFiveIndices: [2, 3, 4, 5, 6],
        resultName: 'Full House, Aces full of Kings',
        note: 'Neither of your cards counts.',
      },
    },
    {
      id: 'quiz-best-five',
      title: 'Quick Question',
      best5: {
        holeCards: ['s1', 'c7'],
        boardCards: ['d1', 'h1', 'c5', 'd5', 's2'],
        bestFiveIndices: [0, 2, 3, 4, 5],
        resultName: '?',
        note: 'The bright cards are your best five.',
      },
      quiz: {
        question: 'What is the best hand you can make here?',
        options: ['Two pair', 'Three of a kind', 'Full house'],
        correct: 2,
        explanation: 'Your ace and the two on the board make three aces. The two fives on the board are the pair.',
      },
    },
    {
      id: 'quick-fire-1',
      title: 'Hand Rankings',
      quizHands: [
        { label: 'Flush', cards: ['h1', 'h10', 'h7', 'h4', 'h2'] },
        { label: 'Four of a kind', cards: ['s9', 'h9', 'd9', 'c9', 's1'] },
        { label: 'Straight', cards: ['d8', 'c9', 's10', 'h11', 'd12'] },
      ],
      quiz: {
        question: 'Which hand beats a full house?',
        options: ['Flush', 'Four of a kind', 'Straight'],
        correct: 1,
      },
    },
    {
      id: 'quick-fire-2',
      title: 'Hand Rankings',
      quiz: { question: 'How many cards make a poker hand?', options: ['Five', 'Seven', 'Two'], correct: 0 },
    },
    {
      id: 'quick-fire-3',
      title: 'Hand Rankings',
      quizHands: [
        { label: '2-3-4-5-6', cards: ['h2', 's3', 'd4', 'c5', 'h6'] },
        { label: 'A-2-3-4-5', cards: ['s1', 'h2', 'd3', 'c4', 's5'] },
        { label: '10-J-Q-K-A', cards: ['d10', 'c11', 's12', 'h13', 'd1'] },
      ],
      quiz: {
        question: 'Which straight is the lowest?',
        options: ['2-3-4-5-6', 'A-2-3-4-5', '10-J-Q-K-A'],
        correct: 1,
      },
    },
    {
      id: 'quick-fire-4',
      title: 'Hand Rankings',
      quizHands: [
        { label: 'Straight', cards: ['d8', 'c9', 's10', 'h11', 'd12'] },
        { label: 'Flush', cards: ['h1', 'h10', 'h7', 'h4', 'h2'] },
        { label: 'Full house', cards: ['s13', 'h13', 'd13', 'c7', 's7'] },
      ],
      quiz: { question: 'What is a boat?', options: ['Straight', 'Flush', 'Full house'], correct: 2 },
    },
    {
      id: 'quick-fire-5',
      title: 'Hand Rankings',
      quizHands: [
        { label: 'Straight', cards: ['d8', 'c9', 's10', 'h11', 'd12'] },
        { label: 'Flush', cards: ['h1', 'h10', 'h7', 'h4', 'h2'] },
        { label: 'Full house', cards: ['s11', 'h11', 'd11', 'c5', 's5'] },
      ],
      quiz: {
        question: 'Which hand is five cards of one suit?',
        options: ['Straight', 'Flush', 'Full house'],
        correct: 1,
      },
    },
    {
      id: 'quick-fire-6',
      title: 'Hand Rankings',
      quizHands: [
        { label: 'Two pair', cards: ['s12', 'h12', 'd7', 'c7', 's3'] },
        { label: 'One pair', cards: ['s13', 'h13', 'd9', 'c6', 's2'] },
        { label: 'Straight', cards: ['d8', 'c9', 's10', 'h11', 'd12'] },
      ],
      quiz: {
        question: 'Which hand beats three of a kind?',
        options: ['Two pair', 'One pair', 'Straight'],
        correct: 2,
      },
    },
    {
      id: 'quick-fire-7',
      title: 'Hand Rankings',
      quizHands: [
        { label: 'Four of a kind', cards: ['s9', 'h9', 'd9', 'c9', 's1'] },
        { label: 'Two pair', cards: ['s12', 'h12', 'd7', 'c7', 's3'] },
        { label: 'Full house', cards: ['s11', 'h11', 'd11', 'c5', 's5'] },
      ],
      quiz: { question: 'What are quads?', options: ['Four of a kind', 'Two pair', 'Full house'], correct: 0 },
    },
    {
      id: 'quick-fire-8',
      title: 'Hand Rankings',
      quiz: {
        question: 'Two players have the same pair. What decides?',
        options: ['The suits', 'The kicker', 'Pure chance'],
        correct: 1,
      },
    },
    {
      id: 'quick-fire-9',
      title: 'Hand Rankings',
      quizHands: [
        { label: 'Four of a kind', cards: ['s1', 'h1', 'd1', 'c1', 's13'] },
        { label: 'Royal flush', cards: ['s10', 's11', 's12', 's13', 's1'] },
        { label: 'Straight flush', cards: ['d5', 'd6', 'd7', 'd8', 'd9'] },
      ],
      quiz: {
        question: 'What is the best hand in poker?',
        options: ['Four of a kind', 'Royal flush', 'Straight flush'],
        correct: 1,
      },
    },
    {
      id: 'quick-fire-10',
      title: 'Hand Rankings',
      quiz: {
        question: 'You and your opponent both have a pair of kings. Who wins?',
        options: ['Nobody, it is a tie', 'The higher kicker', 'The higher suit'],
        correct: 1,
      },
    },
    { id: 'quick-fire-complete', title: 'Your Result' },
    {
      id: 'complete',
      title: 'Lesson Complete',
      message: 'Now you know all ten hands. Use the Hand Ranking trainer to practice until you spot them at a glance.',
    },
  ],
}
