import { NextChance } from './network'

/** Browsers ask only once for a picture. Those that got lost come as soon as they can, on whatever screen is open. */
export function bringLostPictures(): void {
  const nextChance = new NextChance()
  // This event stays with its picture.
  addEventListener('error', ({ target }) => target instanceof HTMLImageElement && nextChance.wait(bring), true)
}

function bring(): void {
  for (const picture of document.images) {
    const file = picture.getAttribute('src')
    if (!file || !picture.complete || picture.naturalWidth > 0) continue
    // Safari sees no change in the same name.
    picture.removeAttribute('src')
    picture.src = file
  }
}
