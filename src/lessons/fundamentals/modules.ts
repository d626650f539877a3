/**
 * Fixed lists from which the fundamentals page builds its entries, in this order. The game of a
 * trainer is the key under which its level is looked up, and as const keeps it a literal type
 * instead of a plain string.
 */
export const TRAINING_MODULES = [
  {
    title: 'Hand Ranking',
    description: 'Learn which hands beat which',
    route: '/handranking-trainer',
    game: 'handranking',
  },
  {
    title: 'Best Hand',
    description: 'Find the winning hand on the board',
    route: '/besthand-trainer',
    game: 'besthand',
  },
] as const

/**
 * These entries have no game, so no level or progress is worked out for them.
 */
export const TUTORIAL_MODULES = [
  { title: "Intro to Hold'em", description: 'Play a poker hand from start to finish', route: '/intro-to-holdem' },
  { title: 'Hand Rankings', description: 'Learn which hands beat which', route: '/hand-ranking-tutorial' },
  { title: 'Positions', description: 'Seats and why position matters', route: '/positions' },
  { title: 'Pot and Stack', description: 'What everyone is playing for', route: '/pot-and-stack' },
  { title: 'Actions', description: 'Fold, check, call, bet and raise', route: '/actions' },
  { title: 'Starting Hands', description: 'Which hands are strong and which are weak', route: '/starting-hands' },
  { title: 'Bankroll Management', description: 'Play within your limits', route: '/bankroll' },
] as const
