const SHOWN = 7000

/** Lies over whatever screen is open, also after the trainer was left, until a game begins. */
export function showHighscorePopup(): void {
  const popup = document.createElement('div')
  popup.className = 'highscore-popup'
  popup.setAttribute('role', 'status')
  popup.textContent = 'New Monthly Personal Best!'
  document.body.append(popup)
  setTimeout(() => popup.remove(), SHOWN)
}

export const closeHighscorePopup = (): void => document.querySelector('.highscore-popup')?.remove()
