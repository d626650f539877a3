import { normalizeRoutePath } from './screens'

const PRODUCT = 'Tavrun'

/** What the browser's tab and a screen reader call a screen, by the first part of its address. */
const TITLES: Readonly<Record<string, string>> = {
  leaderboard: 'Leaderboard',
  account: 'Account',
  'odds-trainer': 'Pot Odds',
  'besthand-trainer': 'Best Hand',
  'handranking-trainer': 'Hand Ranking',
  prefloppractice: 'Preflop Range',
  'range-viewer': 'Range Viewer',
  'odds-calculator': 'Odds Calculator',
  'poker-simulator-settings': 'Poker Simulator Settings',
  'poker-simulator': 'Poker Simulator',
  'postflop-settings': 'Postflop Settings',
  'postflop-trainer': 'Postflop Trainer',
  'preflop-settings': 'Preflop Settings',
  'preflop-trainer': 'Preflop Trainer',
  preflop: 'Preflop Trainer',
  tutorials: 'Tutorials',
  tutorial: 'Tutorial',
  'lobby-tour': 'Welcome',
  'release-notes': 'Release Notes',
  fundamentals: 'Fundamentals',
  'intro-to-holdem': "Intro to Texas Hold'em",
  'hand-ranking-tutorial': 'Hand Rankings',
  positions: 'Positions',
  'pot-and-stack': 'Pot and Stack',
  actions: 'Actions',
  'starting-hands': 'Starting Hands',
  bankroll: 'Bankroll',
}

/** The lobby has the product's name alone. */
export function titleOf(url: string): string {
  const title = TITLES[normalizeRoutePath(url).split('/')[1]]
  return title ? `${title} – ${PRODUCT}` : PRODUCT
}
