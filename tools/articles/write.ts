// Turns the articles in src/website/articles into the pages of the built app. The build runs it.
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { basename, join } from 'node:path'
import { ARTICLES } from '../../src/core/articles'
import { escapeText } from '../../src/platform/markup'
import { openRangeTables } from '../../src/ranges/range-tables'
import { readArticle, type Page } from './markdown'

const TEXTS = 'src/website/articles'
const APP = 'dist/app'

const page = ({ title, description, body }: Page) => `<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8">
    <title>${escapeText(title)} · Tavrun</title>
    <meta name="description" content="${escapeText(description)}">
    <meta name="viewport" content="width=device-width, initial-scale=1, viewport-fit=cover">
    <meta name="color-scheme" content="dark">
    <link rel="icon" type="image/png" href="../assets/images/icon.png">
    <link rel="stylesheet" href="../look/tokens.css">
    <link rel="stylesheet" href="../page.css">
    <script src="../into-app.js"></script>
  </head>
  <body>
    <h1>${escapeText(title)}</h1>
${body}  </body>
</html>
`

openRangeTables(readFileSync('src/assets/preflopRanges/tables.bin'))
const slugs = readdirSync(TEXTS).map(file => basename(file, '.md'))
const missing = ARTICLES.find(({ slug }) => !slugs.includes(slug))
if (missing) throw new Error(`There is no article ${missing.slug}`)
const routes = readFileSync('src/app/routes.ts', 'utf8').matchAll(/path: '([\w-]+)/g)
const places = {
  pages: [...slugs, 'printable-range-charts'],
  screens: Array.from(routes, ([, path]) => path),
}

for (const slug of slugs) {
  try {
    const article = readArticle(readFileSync(join(TEXTS, `${slug}.md`), 'utf8'), places)
    for (const folder of [slug, ...article.also]) {
      mkdirSync(join(APP, folder), { recursive: true })
      writeFileSync(join(APP, folder, 'index.html'), page(article))
    }
  } catch (error) {
    throw new Error(`The article ${slug} can't become a page`, { cause: error })
  }
}
console.log(`${slugs.length} articles`)
