import { SoundPlayer } from '../platform/sounds'

const FILES = {
  warning: 'warning.mp3',
  chip: 'chipPlaced.mp3',
  wrongAnswer: 'wrongAnswer.mp3',
  cardDealt: 'cardDealt.mp3',
  check: 'check.mp3',
  gameOver: 'gameOver.mp3',
  fanfare: 'fanfare.mp3',
}

export type SoundName = keyof typeof FILES

const player = new SoundPlayer()
const fileOf = (name: SoundName): string => `assets/sounds/${FILES[name]}`

export const playSound = (name: SoundName): void => player.play(fileOf(name))

/** To be called at the player's first gesture: before it, browsers let nothing sound. */
export const unlockAudio = (): void => player.unlock(fileOf('chip'))
