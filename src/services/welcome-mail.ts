/*
 * Builds the subject and HTML of the mail that greets somebody who has signed up; sending it is
 * left to the caller. Optional parts become undefined or an empty string, and `paragraphs` filters
 * those out before it joins the rest, so a missing part leaves no double gap.
 */
import { escapeText } from '../platform/markup'

export interface Letter {
  readonly subject: string
  readonly html: string
}

/** Places that the letter points to, as far as there are any. */
export interface WelcomeLinks {
  readonly community?: string
  readonly ranges?: string
  readonly coach?: string
}

export const paragraphs = (...texts: string[]) => texts.filter(Boolean).join('<br/><br/>')
/**
 * Only the address is escaped. `text` goes in as markup, so a caller with text from outside has to
 * escape it first.
 */
export const link = (address: string, text: string) => `<a href="${escapeText(address)}">${text}</a>`

interface Sender {
  readonly sender?: string
  /** Whether somebody reads what is sent back. */
  readonly reads?: boolean
  readonly links?: WelcomeLinks
}

export function welcomeLetter(name: string, { sender = 'The team', reads = true, links = {} }: Sender = {}): Letter {
  // Without links nothing is left to join, the result is '' and `paragraphs` drops it: four
  // paragraphs instead of five.
  const places = [
    links.community && `Meet other players in ${link(links.community, 'our community')}.`,
    links.ranges && `Keep the preflop ranges at hand: ${link(links.ranges, 'print them')}.`,
    links.coach && `Want to go further? ${link(links.coach, 'Get a poker coach')}.`,
  ]
  return {
    subject: 'Welcome to Tavrun',
    html: paragraphs(
      `Hi ${escapeText(name)},`,
      'Thanks for signing up with Tavrun!',
      'Have fun at the tables, and play better poker from day to day.' +
        (reads ? ' Is something unclear, or do you miss something? Just reply to this mail, it reaches me.' : ''),
      places.filter(Boolean).join('<br/>'),
      `See you around!<br/>${escapeText(sender)} (Tavrun)`,
    ),
  }
}
