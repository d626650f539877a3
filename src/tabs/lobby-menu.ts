import type { LevelField } from '../core/levels'

const PICTURES = 'assets/images/lobbyButtons/'

/** A picture button. Where the player has levels, there is a picture for each. */
export interface LobbyButton {
  title: string
  route: string
  picture: string
  level?: LevelField
}

export const EXERCISES: readonly LobbyButton[] = [
  { title: 'Poker Simulator', route: '/poker-simulator-settings', picture: `${PICTURES}simulator.png` },
  {
    title: 'Hand Ranking',
    route: '/handranking-trainer',
    picture: `${PICTURES}Hand_Ranking/`,
    level: 'levelHandRanking',
  },
  { title: 'Best Hand', route: '/besthand-trainer', picture: `${PICTURES}Best_Hand/`, level: 'levelBestHand' },
  { title: 'Pot Odds', route: '/odds-trainer', picture: `${PICTURES}Odds/`, level: 'levelOdds' },
]

export const TOOLS: readonly LobbyButton[] = [
  { title: 'Range Viewer', route: '/range-viewer', picture: `${PICTURES}Tools/1.png` },
  { title: 'Odds Calculator', route: '/odds-calculator', picture: `${PICTURES}Tools/2.png` },
]

const tutorial = (title: string, article: string, file: string) => ({
  title,
  route: `/tutorial/${article}/`,
  picture: `assets/images/tutorials/${file}`,
})

export const TUTORIALS = [
  tutorial('Intro to Texas Hold’em', 'introduction-to-texas-holdem', 'Texas-Holdem-Introduction.jpg'),
  tutorial('Betting fundamentals', 'the-three-reasons-to-bet', 'The-three-reasons-to-bet.jpg'),
  tutorial(
    'Preflop fundamentals',
    'preflop-fundamentals-for-beginners',
    'Preflop-fundamentals-for-beginners-1-1536x698.png',
  ),
  tutorial(
    'Postflop fundamentals',
    'postflop-fundamentals-for-beginners',
    'Postflop-fundamentals-for-beginners-1536x698.jpg',
  ),
  tutorial('Bankroll management', 'poker-bankroll-management', 'Poker-bankroll-management-1536x698.jpg'),
  tutorial('Intro to position', 'poker-positions', 'Poker-positions-1-1536x698.png'),
  tutorial('Preflop charts', 'preflop-range-charts', 'Preflop-Range-Charts-1536x698.png'),
  tutorial('Preflop bet sizing', 'preflop-bet-sizing-in-2023', 'Preflop-bet-sizing-in-2023-1536x698.jpg'),
  tutorial('Preflop hand categories', 'preflop-hand-categories', 'Preflop-Hand-Categories-1536x698.jpg'),
  tutorial('Unopened pot', 'unopened-pot', 'Unopened-pot-1536x698.jpg'),
] as const
