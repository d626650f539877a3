import type { ScoreGame } from '../services/score.service'

const PICTURES = 'assets/images/lobbyButtons/'

/** A picture button. Where the player has levels, there is a picture for each. */
export interface LobbyButton {
  title: string
  route: string
  picture: string
  game?: ScoreGame
}

export const EXERCISES: readonly LobbyButton[] = [
  { title: 'Poker Simulator', route: '/poker-simulator-settings', picture: `${PICTURES}simulator.png` },
  {
    title: 'Hand Ranking',
    route: '/handranking-trainer',
    picture: `${PICTURES}Hand_Ranking/`,
    game: 'handranking',
  },
  { title: 'Best Hand', route: '/besthand-trainer', picture: `${PICTURES}Best_Hand/`, game: 'besthand' },
  { title: 'Pot Odds', route: '/odds-trainer', picture: `${PICTURES}Odds/`, game: 'odds' },
]

export const TOOLS: readonly LobbyButton[] = [
  { title: 'Range Viewer', route: '/range-viewer', picture: `${PICTURES}Tools/1.png` },
  { title: 'Odds Calculator', route: '/odds-calculator', picture: `${PICTURES}Tools/2.png` },
]
