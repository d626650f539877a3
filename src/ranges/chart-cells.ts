import { ALL_HANDS } from '../core/starting-hands'

let pattern: HTMLTemplateElement | undefined

/**
 * The buttons of a chart, one for each hand. Every chart begins with the same ones, so they are copied all at once: made
 * one by one, those of the first chart would take a slow phone 50 ms longer.
 */
export function chartCells(): HTMLElement {
  if (!pattern) {
    pattern = document.createElement('template')
    const cells = ALL_HANDS.map(hand => `<button type="button" tabindex="-1">${hand}</button>`)
    pattern.innerHTML = `<div>${cells.join('')}</div>`
  }
  return pattern.content.firstElementChild!.cloneNode(true) as HTMLElement
}
