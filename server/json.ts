import { invalid, tooMuch } from './refusal'

/** Fields and items. A copied collection of ranges has 46,000. */
const MOST = 100_000
const DEEPEST = 25

const [QUOTE, BACKSLASH, COMMA] = ['"', '\\', ','].map(character => character.charCodeAt(0))
const [LIST, LIST_END, MAP, MAP_END] = ['[', ']', '{', '}'].map(character => character.charCodeAt(0))

/** To read a text with hundreds of thousands of fields takes seconds. So they are counted before, in milliseconds. */
export function checkContent(json: string): void {
  let count = 0
  let depth = 0
  for (let at = 0; at < json.length; at++) {
    const character = json.charCodeAt(at)
    if (character === QUOTE) at = endOfText(json, at)
    else if (character === COMMA) count++
    else if (character === LIST_END || character === MAP_END) depth--
    else if (character === LIST || character === MAP) {
      count++
      if (++depth > DEEPEST) throw invalid('This is nested too deeply.')
    }
  }
  if (count > MOST) throw tooMuch()
}

function endOfText(json: string, start: number): number {
  let at = start + 1
  while (at < json.length && json.charCodeAt(at) !== QUOTE) at += json.charCodeAt(at) === BACKSLASH ? 2 : 1
  return at
}
