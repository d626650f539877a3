/*
 * Holds the starting hands lesson as plain data that a player walks through in array order:
 * explanations with quizzes between them, then ten round questions, their result and a closing
 * scene. In a card id the letter is the suit and the number the rank, from 1 for the ace to 13 for
 * the king, so s13 is the king of spades. The correct option of a quiz is counted from 0, and
 * hands beside a quiz stand in the order of its options, so these have to be rearranged together.
 * The lesson tests fix the number of scenes and the right places.
 */
import { USUAL_RULES, type Lesson } from '../player/lesson'

/**
 * The spread has to come first, since later keys override the usual rules. With answersAtOnce off,
 * a wrong answer blocks the next one for its 2000 ms; explanationWaits holds a quiz with an
 * explanation until the learner continues. Grades go by best streak: 3 falls to the one from 0 and
 * gets no confetti, 4 reaches the middle one. The scene quick-fire-complete has no message because
 * the grade fills it. The welcome shows 3 of ten ranked hands, hence moreHands 7. The top five are
 * 4 × 6 + 4 = 28 of 1326 deals, about one in 47.
 */
export const STARTING_HANDS: Lesson = {
  ...USUAL_RULES,
  wrongAnswerResetDelay: 2000,
  answersAtOnce: false,
  explanationWaits: true,
  confettiMinStreak: 4,
  grades: [
    { from: 8, text: '🔥 Perfect! Best streak: {bestStreak}/10. You know your starting hands!' },
    { from: 4, text: "👍 Great job! Best streak: {bestStreak}/10. You're getting the hang of it!" },
    {
      from: 0,
      text: "Best streak: {bestStreak}/10. Try the Preflop Trainer to practice more — you'll get it! 💪",
    },
  ],
  scenes: [
    {
      id: 'welcome',
      title: 'Play or Fold?',
      message:
        'Every hand begins with one choice: play or fold. Good cards make all your later choices easier. These three are the best.',
      rankingPreview: [
        { rank: 1, name: 'Pocket Aces', cards: ['s1', 'h1'] },
        { rank: 2, name: 'Pocket Kings', cards: ['s13', 'h13'] },
        { rank: 3, name: 'Pocket Queens', cards: ['s12', 'h12'] },
      ],
      moreHands: 7,
    },
    {
      id: 'two-cards',
      title: 'Your Two Cards',
      message: 'You are dealt two cards that only you can see. First you decide if they are worth playing.',
      hint: 'Tap cards to reveal',
      tap: { script: [{ at: 0, sound: 'cardDealt' }] },
      hand: { name: 'Ace-King of Spades', description: 'One of the best starting hands', cards: ['s1', 's13'] },
    },
    {
      id: 'pocket-pairs',
      title: 'Pocket Pairs',
      message: 'Two cards of the same rank are a pocket pair. You get one about once in 17 hands.',
      hand: { name: 'Pocket Queens', cards: ['s12', 'h12'], highlightIndices: [0, 1] },
    },
    {
      id: 'big-vs-small-pairs',
      title: 'Big and Small Pairs',
      message:
        'Big pairs often win without help, so raise with them. Small pairs usually need a third card of their rank. If it doesn’t come, be ready to fold.',
      comparison: {
        hand1: { name: 'Pocket Aces', cards: ['s1', 'h1'], highlightIndices: [0, 1] },
        hand2: { name: 'Pocket Fours', cards: ['c4', 'd4'], highlightIndices: [0, 1] },
        winnerHand: 1,
      },
    },
    {
      id: 'quiz-best-pair',
      title: 'Quick Question',
      quizHands: [
        { label: 'AA', cards: ['s1', 'h1'] },
        { label: 'KK', cards: ['s13', 'h13'] },
        { label: 'QQ', cards: ['s12', 'h12'] },
      ],
      quiz: { question: 'Which pocket pair is the strongest?', options: ['AA', 'KK', 'QQ'], correct: 0 },
    },
    {
      id: 'suited-vs-offsuit',
      title: 'Suited or Offsuit',
      message:
        'Suited means one suit (AKs), offsuit means two (AKo). Suited cards make more flushes and win about 3% more often.',
      comparison: {
        hand1: { name: 'AKs: Suited', cards: ['s1', 's13'], highlightIndices: [0, 1] },
        hand2: { name: 'AKo: Offsuit', cards: ['s1', 'h13'] },
        winnerHand: 1,
      },
    },
    {
      id: 'quiz-suited',
      title: 'Quick Question',
      quiz: {
        question: 'How much more often do suited cards win than offsuit ones?',
        options: ['About 3%', 'About 15%', 'About 30%'],
        correct: 0,
        explanation: 'It’s about 3 more wins in 100 hands. That helps a good hand, but it doesn’t save a bad one.',
      },
    },
    {
      id: 'broadway-hands',
      title: 'Broadway Cards',
      message:
        'Ten, jack, queen, king and ace are broadway cards. Two of them can make high pairs and the highest straight. T stands for ten.',
      quizHands: [
        { label: 'AK', cards: ['s1', 'h13'] },
        { label: 'KQ', cards: ['h13', 'd12'] },
        { label: 'QJ', cards: ['s12', 'c11'] },
        { label: 'JT', cards: ['d11', 'h10'] },
      ],
    },
    {
      id: 'suited-connectors',
      title: 'Suited Connectors',
      message:
        'These cards are neighbors and share a suit. They can make straights and flushes. Most of the time they miss, so don’t pay much to play them.',
      quizHands: [
        { label: '87s', cards: ['h8', 'h7'] },
        { label: '76s', cards: ['d7', 'd6'] },
        { label: '65s', cards: ['s6', 's5'] },
      ],
    },
    {
      id: 'gappers',
      title: 'Gaps',
      message:
        'Ranks missing between your cards are a gap. Small gaps are better: 8 and 7 fit together into four straights, king and 5 into none.',
      comparison: {
        hand1: { name: '87s: No Gap', cards: ['h8', 'h7'], highlightIndices: [0, 1] },
        hand2: { name: 'K5o: A Big Gap', cards: ['s13', 'd5'] },
      },
    },
    {
      id: 'quiz-connectivity',
      title: 'Quick Question',
      quizHands: [
        { label: 'Q7o', cards: ['s12', 'd7'] },
        { label: '98s', cards: ['h9', 'h8'] },
        { label: 'A5o', cards: ['s1', 'c5'] },
      ],
      quiz: {
        question: 'Which hand has the best chance of a straight?',
        options: ['Q7o', '98s', 'A5o'],
        correct: 1,
        explanation: '9 and 8 fit together into four straights. Ace and 5 fit into one, queen and 7 into none.',
      },
    },
    {
      id: 'top-5-hands',
      title: 'The Five Best Hands',
      message: 'Raise with these five from any seat. They are rare: you get one of them about once in 47 hands.',
      rankingPreview: [
        { rank: 1, name: 'Pocket Aces', cards: ['s1', 'h1'] },
        { rank: 2, name: 'Pocket Kings', cards: ['s13', 'h13'] },
        { rank: 3, name: 'Pocket Queens', cards: ['s12', 'h12'] },
        { rank: 4, name: 'Ace-King Suited', cards: ['s1', 's13'] },
        { rank: 5, name: 'Pocket Jacks', cards: ['s11', 'h11'] },
      ],
    },
    {
      id: 'top-6-10-hands',
      title: 'Numbers 6 to 10',
      message:
        'These five complete the top ten. All ten are made of broadway cards, and nine of them are a pair or suited.',
      rankingPreview: [
        { rank: 6, name: 'Ace-King Offsuit', cards: ['s1', 'h13'] },
        { rank: 7, name: 'Ace-Queen Suited', cards: ['h1', 'h12'] },
        { rank: 8, name: 'Pocket Tens', cards: ['s10', 'h10'] },
        { rank: 9, name: 'Ace-Jack Suited', cards: ['d1', 'd11'] },
        { rank: 10, name: 'King-Queen Suited', cards: ['c13', 'c12'] },
      ],
    },
    {
      id: 'quiz-rank-hands',
      title: 'Quick Question',
      quizHands: [
        { label: 'AKs', cards: ['s1', 's13'] },
        { label: 'KK', cards: ['s13', 'h13'] },
        { label: 'AQs', cards: ['h1', 'h12'] },
      ],
      quiz: {
        question: 'Which of these hands is the strongest?',
        options: ['AKs', 'KK', 'AQs'],
        correct: 1,
        explanation: 'Two kings are a pair already. The other two hands still have to make one.',
      },
    },
    {
      id: 'trap-hands',
      title: 'Trap Hands',
      message:
        'These hands look strong. But when you make a pair, someone often has the same pair with a better card beside it. If someone raises before you, fold them most of the time.',
      quizHands: [
        { label: 'KJo', cards: ['s13', 'd11'] },
        { label: 'QTo', cards: ['h12', 'c10'] },
        { label: 'A9o', cards: ['d1', 's9'] },
      ],
    },
    {
      id: 'domination',
      title: 'Domination',
      message:
        'Both hands have a king, but the ace beats the jack. King-jack is dominated: it wins only about one time in four.',
      comparison: {
        hand1: { name: 'Ace-King', cards: ['s1', 'h13'], highlightIndices: [0, 1] },
        hand2: { name: 'King-Jack', cards: ['d13', 'c11'] },
        winnerHand: 1,
      },
    },
    {
      id: 'quiz-domination',
      title: 'Quick Question',
      quizHands: [
        { label: 'AQ', cards: ['s1', 'h12'] },
        { label: '77', cards: ['d7', 'c7'] },
        { label: 'JTs', cards: ['h11', 'h10'] },
      ],
      quiz: {
        question: 'Your opponent has ace-king. Which hand is dominated?',
        options: ['AQ', '77', 'JTs'],
        correct: 0,
        explanation: 'AQ shares the ace, and the king beats the queen. 77 and JTs share no card with ace-king.',
      },
    },
    {
      id: 'position-and-hands',
      title: 'Your Seat Matters',
      message:
        'After the flop the button acts last and sees what everyone does. That makes more hands playable: 87s is worth playing there, but not in early position.',
      comparison: {
        hand1: { name: 'Button: Play', cards: ['h8', 'h7'], highlightIndices: [0, 1] },
        hand2: { name: 'Early Position: Fold', cards: ['h8', 'h7'] },
      },
    },
    {
      id: 'quiz-position',
      title: 'Quick Question',
      quiz: {
        question: 'From which seat can you play the most hands?',
        options: ['Early position', 'The button', 'Middle position'],
        correct: 1,
        explanation:
          'On the button you act last after the flop. You know more than the others, so more hands are worth playing.',
      },
    },
    {
      id: 'quick-fire-1',
      title: 'Starting Hands',
      quizHands: [
        { label: 'AA', cards: ['s1', 'h1'] },
        { label: 'AKo', cards: ['s1', 'h13'] },
        { label: 'KK', cards: ['s13', 'h13'] },
      ],
      quiz: { question: 'Which starting hand is the best?', options: ['AA', 'AKo', 'KK'], correct: 0 },
    },
    {
      id: 'quick-fire-2',
      title: 'Starting Hands',
      quizHands: [
        { label: 'A5s', cards: ['h1', 'h5'] },
        { label: 'A5o', cards: ['s1', 'd5'] },
      ],
      quiz: { question: 'Which hand is stronger?', options: ['A5s', 'A5o', 'Equal'], correct: 0 },
    },
    {
      id: 'quick-fire-3',
      title: 'Starting Hands',
      quiz: {
        question: 'What are broadway cards?',
        options: ['All cards from ten to ace', 'Only jack, queen and king', 'Two cards of the same suit'],
        correct: 0,
      },
    },
    {
      id: 'quick-fire-4',
      title: 'Starting Hands',
      quizHands: [
        { label: 'K9o', cards: ['s13', 'd9'] },
        { label: '76s', cards: ['h7', 'h6'] },
      ],
      quiz: {
        question: 'Which hand plays better after the flop?',
        options: ['K9o', '76s'],
        correct: 1,
        explanation: '76s can make straights and flushes. K9o mostly makes one pair, and a better king often beats it.',
      },
    },
    {
      id: 'quick-fire-5',
      title: 'Starting Hands',
      quiz: {
        question: 'What are suited connectors?',
        options: ['One suit, neighboring ranks', 'One suit, any two ranks', 'Two suits, neighboring ranks'],
        correct: 0,
      },
    },
    {
      id: 'quick-fire-6',
      title: 'Starting Hands',
      quiz: {
        question: 'How many different pocket pairs are there?',
        options: ['10', '13', '26'],
        correct: 1,
        explanation: 'There is one for each rank, from twos up to aces.',
      },
    },
    {
      id: 'quick-fire-7',
      title: 'Starting Hands',
      quizHands: [
        { label: 'A8o', cards: ['d1', 'c8'] },
        { label: '99', cards: ['s9', 'h9'] },
        { label: 'JTs', cards: ['h11', 'h10'] },
      ],
      quiz: {
        question: 'Your opponent has ace-king. Which hand is dominated?',
        options: ['A8o', '99', 'JTs'],
        correct: 0,
      },
    },
    {
      id: 'quick-fire-8',
      title: 'Starting Hands',
      quiz: {
        question: 'How many hands should you play from early position?',
        options: ['Fewer than from the button', 'More than from the button', 'As many as from the button'],
        correct: 0,
      },
    },
    {
      id: 'quick-fire-9',
      title: 'Starting Hands',
      quizHands: [
        { label: 'QQ', cards: ['s12', 'h12'] },
        { label: 'AKs', cards: ['h1', 'h13'] },
        { label: 'TT', cards: ['d10', 's10'] },
      ],
      quiz: { question: 'Which of these hands ranks highest?', options: ['QQ', 'AKs', 'TT'], correct: 0 },
    },
    {
      id: 'quick-fire-10',
      title: 'Starting Hands',
      quizHands: [
        { label: 'A8o', cards: ['d1', 's8'] },
        { label: '76s', cards: ['h7', 'h6'] },
        { label: 'KK', cards: ['s13', 'h13'] },
      ],
      quiz: {
        question: 'Which hand is a trap that beginners play too often?',
        options: ['A8o', '76s', 'KK'],
        correct: 0,
        explanation: 'The ace looks good, but the 8 is weak. Against a better ace you can lose a lot.',
      },
    },
    { id: 'quick-fire-complete', title: 'Your Result' },
    {
      id: 'complete',
      title: 'Lesson Complete',
      message: 'Now you know which hands are worth playing. To practice, open the Poker Simulator and choose Preflop.',
    },
  ],
}
