import { readdirSync } from 'node:fs'
import { basename } from 'node:path'

// The running server has the backend, and the articles as the build made them.
const server = { target: 'http://localhost:8080', ws: true }
const articles = readdirSync('src/website/articles').map(file => basename(file, '.md'))

export default { '/api': server, [`^/(${articles.join('|')})/?$`]: server }
