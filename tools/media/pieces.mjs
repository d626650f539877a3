// Lays pictures from the pieces of src/look/art.svg.
import { art } from './painter.mjs'

export const piece = (id, x, y, width, height = width, more = '') =>
  `<use href="#${id}" x="${x}" y="${y}" width="${width}" height="${height}" ${more}/>`

export const card = (id, x, y, height, turn = 0) => {
  const width = height / 1.4
  return piece(`card-${id}`, x, y, width, height, `transform="rotate(${turn} ${x + width / 2} ${y + height / 2})"`)
}

/** Chips from the table up. */
export const pile = (count, x, y, colour, size = 35) =>
  Array.from({ length: count }, (_, chip) =>
    piece('chip', x, y - (chip * size * 6) / 35, size, size, `class="${colour}-chip"`),
  ).join('')

/** The drawings' style and pieces, with another picture in place of theirs. */
export const draw = drawing => `${art.slice(0, art.indexOf('</defs>'))}</defs>${drawing}</svg>`
