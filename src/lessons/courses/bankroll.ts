/*
 * Holds the bankroll lesson as one data object and computes nothing but an optional link. The
 * scenes run in list order: what a bankroll is, variance, cash games, tournaments, moving down and
 * taking shots, with a short quiz closing most topics. Ten quick-fire questions then repeat the
 * main points before the result and the closing scene. The same figures come back in messages,
 * illustrations and quizzes as separate text, so a changed rule has to be changed in each of them:
 * the limit of 40 buy-ins alone stands in the cash, move-down, shot and summary scenes and in two
 * quick-fire questions.
 */
import { environment } from '../../platform/environment'
import { USUAL_RULES, type Lesson } from '../player/lesson'

/**
 * Read once, when this module loads, so a later change to `environment` doesn't reach the lesson.
 * The variance-tools scene uses the value twice, as the test and as the link's `url`. If it is
 * falsy, `externalLink` is undefined and the scene keeps its title and message, so that message
 * must make sense without a link beside it.
 */
const { varianceCalculator } = environment

/**
 * USUAL_RULES is spread first, so the fields below win over it; moved to the end, it could undo
 * them. Grades go down to 0 so that every streak finds one: 5 reaches 3 but not 7. `correct`
 * counts options from 0 and must move with them. The examples are worked by hand: $1,900 is below
 * 40 × $50 = $2,000, and $1,900 / $25 = 76 buy-ins. The 3 losing runs in 10 follow from an average
 * win of 500 big blinds over 10,000 hands against a deviation of 900 to 1,000, about half a
 * deviation above zero.
 */
export const BANKROLL: Lesson = {
  ...USUAL_RULES,
  wordsOnStage: true,
  grades: [
    { from: 7, text: '🔥 Amazing! Best streak: {bestStreak}/10. You really know your bankroll management!' },
    { from: 3, text: "👍 Nice work! Best streak: {bestStreak}/10. You're getting the hang of it." },
    {
      from: 0,
      text: 'Best streak: {bestStreak}/10. Consider going through the lesson again to strengthen your knowledge.',
    },
  ],
  scenes: [
    {
      id: 'welcome',
      title: 'Your Poker Money',
      message:
        'Even very good players have weeks when they lose.\n\nBankroll management means setting aside enough money, so that a bad run doesn’t end your game.',
    },
    {
      id: 'what-is-bankroll',
      title: 'What Is a Bankroll?',
      message:
        'Your bankroll is the money you keep only for poker.\n\nMoney for rent, food or savings doesn’t belong in it. Play only with money you can afford to lose.',
    },
    {
      id: 'not-a-fix',
      title: 'What It Can’t Do',
      message:
        'A bankroll protects you from bad luck, not from bad play.\n\nThe numbers here are for players who win over many thousands of hands. Until you do, play small and for fun.',
    },
    {
      id: 'quiz-bankroll-basics',
      title: 'Quick Question',
      quiz: {
        question: 'What should your bankroll be?',
        options: ['Your savings for bad times', 'Money reserved for poker', 'All the money you can get'],
        correct: 1,
      },
    },
    {
      id: 'variance-intro',
      title: 'Variance',
      message:
        'Variance is the luck in your results. You can play well and still lose for days or weeks.\n\nSkill shows only over many thousands of hands.',
      illustration: { kind: 'swing' },
    },
    {
      id: 'variance-example',
      title: 'Good Decision, Bad Result',
      message:
        'You bet all your chips: you go all in. Your chance to win is 60%, so that is a good decision.\n\nYou still lose 4 times out of 10. A lost hand doesn’t prove that you were wrong.',
      illustration: { kind: 'sixty-forty', label: 'You lose 40% of the time' },
    },
    {
      id: 'variance-tools',
      title: 'See the Swings',
      // With a standard deviation of 90 to 100 big blinds in 100 hands, as is usual.
      message:
        'A variance calculator plays thousands of hands, again and again, each time with new luck.\n\nIt shows what luck can do to a strong player, who wins 5 big blinds in 100 hands. After 10,000 hands he has still lost money in 3 runs out of 10.',
      externalLink: varianceCalculator ? { url: varianceCalculator, text: 'Open the variance calculator' } : undefined,
    },
    {
      id: 'higher-winrate',
      title: 'Win More, Swing Less',
      message:
        'The more you win on average, the shorter your losing runs.\n\nSo play for a little less than you could. At a lower stake the players are weaker, and your results are steadier.',
      illustration: { kind: 'swing' },
    },
    {
      id: 'quiz-variance',
      title: 'Quick Question',
      quiz: {
        question: 'You go all in with a 60% chance to win, and you lose. Was it a mistake?',
        options: ['Yes, because you lost', 'No, such losses are normal', 'Yes, 60% is not enough'],
        correct: 1,
      },
    },
    {
      id: 'cash-brm-intro',
      title: 'Cash Games',
      message:
        'In a cash game your chips are real money. What you bring to the table is a buy-in, usually 100 big blinds.\n\nKeep 40 to 100 buy-ins in your bankroll.',
      illustration: { kind: 'number', number: '40–100', label: 'buy-ins for cash games' },
    },
    {
      id: 'cash-example-nl20',
      title: 'Example: $20 Buy-in',
      message:
        'With blinds of $0.10 and $0.20, a buy-in is $20. Players call this game NL20.\n\n40 buy-ins are $800.\n100 buy-ins are $2,000.',
      illustration: { kind: 'number', number: '$800–$2,000', label: 'bankroll for NL20' },
    },
    {
      id: 'cash-example-nl200',
      title: 'Example: $200 Buy-in',
      message: 'With blinds of $1 and $2, a buy-in is $200.\n\n40 buy-ins are $8,000.\n100 buy-ins are $20,000.',
      illustration: { kind: 'number', number: '$8,000–$20,000', label: 'bankroll for NL200' },
    },
    {
      id: 'cash-recreational',
      title: 'Hobby or Job?',
      message:
        'If poker is your hobby, 40 buy-ins can be enough. Your living doesn’t depend on it.\n\nProfessionals pay their bills with poker, so they keep 100.',
      illustration: { kind: 'number', number: '40 vs. 100', label: 'buy-ins: recreational vs. professional' },
    },
    {
      id: 'live-cash',
      title: 'Live Cash Games',
      message:
        'In a casino the players are often weaker than online. So 30 to 50 buy-ins are common.\n\nBut you play only about 30 hands an hour. A bad run can last for months.',
      illustration: { kind: 'number', number: '30–50', label: 'buy-ins for live cash games' },
    },
    {
      id: 'quiz-cash',
      title: 'Quick Question',
      quiz: {
        question: 'What is a common bankroll for cash games?',
        options: ['5 to 10 buy-ins', '40 to 100 buy-ins', '300 to 500 buy-ins'],
        correct: 1,
      },
    },
    {
      id: 'tournament-brm',
      title: 'Tournaments',
      message:
        'In a tournament most players lose their buy-in. The big prizes go to the first few places.\n\nA good result can take a long time, so keep 100 to 200 buy-ins.',
      illustration: { kind: 'number', number: '100–200', label: 'buy-ins for tournaments' },
    },
    {
      id: 'tournament-examples',
      title: 'Tournament Examples',
      message: 'Online, with a $10 buy-in:\n$1,000 to $2,000.\n\nLive, with a $50 buy-in:\n$5,000 to $10,000.',
      illustration: { kind: 'number', number: '$1,000–$10,000', label: 'depending on your buy-in' },
    },
    {
      id: 'field-size',
      title: 'How Many Players?',
      message:
        'The players in a tournament are its field. Against 30 of them you win now and then. Against 1,000 you hardly ever do.\n\nFor large fields, keep 200 buy-ins or more.',
      illustration: { kind: 'number', number: '30 vs. 1,000+', label: 'players: small and large fields' },
    },
    {
      id: 'abi-approach',
      title: 'Your Average Buy-in',
      message:
        'Do your tournaments cost different amounts? Then use the average.\n\nThree tournaments for $5, $10 and $15 cost $10 on average. Keep 100 to 200 times that: $1,000 to $2,000.',
    },
    {
      id: 'quiz-tournament',
      title: 'Quick Question',
      quiz: {
        question: 'Why do tournaments need a larger bankroll than cash games?',
        options: ['Their players are better', 'Their variance is higher', 'Their buy-ins are higher'],
        correct: 1,
      },
    },
    {
      id: 'playing-within',
      title: 'Don’t Move Up Too Fast',
      message:
        'After a few good days, a higher stake is tempting. There, one bad day can cost you all you have won.\n\nYou need one simple rule, and you need it before you play.',
    },
    {
      id: 'move-down-rule',
      title: 'The Rule: 40 Buy-ins',
      message:
        'Count your buy-ins before you play a cash game.\n\n40 or more: stay at your stake.\nFewer than 40: move down to a lower one.',
      illustration: { kind: 'meter', label: 'Stay with 40 or more buy-ins' },
    },
    {
      id: 'concrete-example',
      title: 'The Rule at Work',
      message:
        'You play with a $50 buy-in. 40 buy-ins are $2,000.\n\nYour bankroll falls to $1,900. Move down to the $25 game: there you have 76 buy-ins.',
      illustration: { kind: 'meter', label: 'Move down below 40 buy-ins' },
    },
    {
      id: 'shot-taking',
      title: 'Taking a Shot',
      message:
        'A shot is a short try at a higher stake, before your bankroll is large enough for it.\n\nYou can lose money quickly. So decide first how much you will risk, and stop there.',
    },
    {
      id: 'shot-example',
      title: 'Example: A Shot',
      message:
        'You have $1,500 and play the $25 game. You try the $50 game with 5 buy-ins: $250.\n\nIf you lose them, go back. You still have $1,250: 50 buy-ins for the $25 game.',
      illustration: { kind: 'number', number: '5 buy-ins', label: 'budget for one shot' },
    },
    {
      id: 'quiz-shot',
      title: 'Quick Question',
      quiz: {
        question: 'Your bankroll falls below your limit. What do you do?',
        options: ['Move up to win it back', 'Move down to rebuild it', 'Stay until luck returns'],
        correct: 1,
      },
    },
    {
      id: 'final-thoughts',
      title: 'To Remember',
      message:
        'Play only with money you can afford to lose.\n\nCash games: 40 to 100 buy-ins.\nTournaments: 100 to 200 buy-ins.\n\nBelow 40 in cash games, move down.',
    },
    {
      id: 'quick-fire-1',
      title: 'Bankroll',
      quiz: {
        question: 'What is a bankroll?',
        options: ['Your winnings this month', 'Money reserved for poker', 'Your chips at the table'],
        correct: 1,
      },
    },
    {
      id: 'quick-fire-2',
      title: 'Bankroll',
      quiz: {
        question: 'Does bankroll management make a losing player win?',
        options: ['Yes, with enough buy-ins', 'No, it only limits risk', 'Yes, with enough time'],
        correct: 1,
      },
    },
    {
      id: 'quick-fire-3',
      title: 'Bankroll',
      quiz: {
        question: 'What is variance?',
        options: ['Long-term skill', 'Short-term luck', 'Repeated errors'],
        correct: 1,
      },
    },
    {
      id: 'quick-fire-4',
      title: 'Bankroll',
      quiz: {
        question: 'You are all in with a 60% chance to win. How often do you lose?',
        options: ['About 10% of the time', 'About 40% of the time', 'About 60% of the time'],
        correct: 1,
      },
    },
    {
      id: 'quick-fire-5',
      title: 'Bankroll',
      quiz: {
        question: 'How many buy-ins should you keep for cash games?',
        options: ['10 to 20', '40 to 100', '100 to 200'],
        correct: 1,
      },
    },
    {
      id: 'quick-fire-6',
      title: 'Bankroll',
      quiz: {
        question: 'Why do professionals need a larger bankroll?',
        options: ['They like to take risks', 'Poker pays their bills', 'Their games last longer'],
        correct: 1,
      },
    },
    {
      id: 'quick-fire-7',
      title: 'Bankroll',
      quiz: {
        question: 'How many buy-ins should you keep for tournaments?',
        options: ['40 to 100', '100 to 200', '10 to 20'],
        correct: 1,
      },
    },
    {
      id: 'quick-fire-8',
      title: 'Bankroll',
      quiz: {
        question: 'What does a larger tournament field mean?',
        options: ['Less variance', 'More variance', 'No difference'],
        correct: 1,
      },
    },
    {
      id: 'quick-fire-9',
      title: 'Bankroll',
      quiz: {
        question: 'You have fewer than 40 buy-ins for your cash game. What do you do?',
        options: ['Move down', 'Move up', 'Stay'],
        correct: 0,
      },
    },
    {
      id: 'quick-fire-10',
      title: 'Bankroll',
      quiz: {
        question: 'What is shot taking?',
        options: [
          'Going all in to win money back',
          'Trying a higher stake, with a limit',
          'Moving to a higher stake for good',
        ],
        correct: 1,
      },
    },
    { id: 'quick-fire-complete', title: 'Your Result' },
    {
      id: 'complete',
      title: 'Lesson Complete',
      message:
        'Now you know how to protect your bankroll.\n\nPoker should be fun. If you play to win back losses, take a break. If that is hard, ask for help.',
    },
  ],
}
