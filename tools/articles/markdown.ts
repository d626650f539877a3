import { Marked, type Tokens } from 'marked'
import { environment } from '../../src/platform/environment'
import { escapeText } from '../../src/platform/markup'
import { drawCards } from './cards'
import { chanceToWin } from './chances'
import { checkHands, drawChart, share } from './ranges'

export interface Page {
  title: string
  description: string
  /** More folders that the page lies in. Trainers link to them. */
  also: string[]
  body: string
}

/** Where an article may lead: to the folders beside it, and to the app's screens. */
export interface Places {
  pages: readonly string[]
  screens: readonly string[]
}

const button = (route: string, text: string) =>
  `<p class="try"><a class="into-app" href="..${escapeText(route)}" target="_top">${text}</a></p>\n`

/** The head is a few lines of "name: text" between two lines of dashes. */
function readHead(text: string): { head: Partial<Record<string, string>>; body: string } {
  const [, lines, body] = /^---\n(.*?)\n---\n(.*)$/s.exec(text) ?? []
  if (!lines) throw new Error('There is no head with a title and a description')
  return { head: Object.fromEntries(lines.split('\n').map(line => line.split(/: (.*)/, 2))), body }
}

/**
 * Turns an article into a page. Beside Markdown it has lines that draw something, "::cards s1 h13 | Caption", and
 * figures within the text, "{raise cash_100_kvx OpenBTN}". Whatever leads to nothing is an error.
 */
export function readArticle(text: string, places: Places): Page {
  const checkScreen = (route: string) => {
    if (!places.screens.includes(route.split('?')[0].slice(1))) throw new Error(`No screen has the address ${route}`)
    return route
  }
  const checkPage = (href: string) => {
    const page = /^\.\.\/([\w-]+)\/(?:\?[\w=]+)?$/.exec(href)?.[1]
    if (!page || !places.pages.includes(page)) throw new Error(`The link ${href} leads to no page`)
    return page
  }
  const drawings: Readonly<Record<string, (what: string, caption: string) => string>> = {
    cards: drawCards,
    chart: drawChart,
    says: checkHands,
    try: (route, caption) => button(checkScreen(route), caption),
  }

  const markdown = new Marked({
    extensions: [
      {
        name: 'drawing',
        level: 'block',
        start: source => source.match(/^::/m)?.index,
        tokenizer(source) {
          const [raw, name, what, caption = ''] = /^::(\w*) *([^|\n]*?)(?: \| ([^\n]*))?(?:\n+|$)/.exec(source) ?? []
          if (raw === undefined) return undefined
          return { type: 'drawing', raw, name, what, tokens: this.lexer.inlineTokens(caption) }
        },
        renderer({ name, what, tokens = [] }) {
          if (!Object.hasOwn(drawings, name)) throw new Error(`Nothing is drawn by ::${name}`)
          return drawings[name](what, this.parser.parseInline(tokens))
        },
      },
      {
        name: 'figure',
        level: 'inline',
        start: source => source.indexOf('{'),
        tokenizer(source) {
          const [raw, what] = /^\{([^}]*)\}/.exec(source) ?? []
          return raw === undefined ? undefined : { type: 'figure', raw, what }
        },
        renderer: ({ what }) => (what.startsWith('win ') ? chanceToWin(what) : share(what)),
      },
    ],
    renderer: {
      heading({ tokens, depth, text }) {
        const id = text.toLowerCase().replaceAll(/[^a-z0-9]+/g, '-')
        return `<h${depth} id="${id}">${this.parser.parseInline(tokens)}</h${depth}>\n`
      },
      link({ href, tokens }: Tokens.Link) {
        // The charts are a page to keep open and to print, the articles are read one after the other.
        const isMail = href.startsWith('mailto:')
        const window = !isMail && checkPage(href) === 'printable-range-charts' ? ' target="_blank" rel="noopener"' : ''
        return `<a href="${escapeText(href)}"${window}>${this.parser.parseInline(tokens)}</a>`
      },
    },
  })

  const { head, body } = readHead(text)
  const { title, description, also } = head
  if (!title || !description) throw new Error('The title or the description is missing')
  // A number and its unit stay on one line.
  const written = body.replaceAll(/(\d) bb\b/g, '$1\u00a0bb').replaceAll('{support}', environment.supportEmail)
  const tokens = markdown.lexer(written)
  return { title, description, also: also?.split(' ') ?? [], body: markdown.parser(tokens) }
}
