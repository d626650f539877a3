import { escapeText } from '../src/platform/markup'

const STYLE = `
  body { margin: 0; min-height: 100vh; display: grid; place-items: center; background: #000; color: #f1f4f6;
    font: 15px/1.4 -apple-system, 'Segoe UI', Roboto, 'Helvetica Neue', Arial, sans-serif }
  main { width: min(100vw - 32px, 360px) }
  h1 { font-size: 26px; line-height: 1.15; font-weight: 600 }
  input, button { box-sizing: border-box; width: 100%; height: 48px; margin-top: 16px; border-radius: 8px; font: inherit }
  input { padding: 0 16px; border: 1px solid #303b45; background: #12171b; color: inherit }
  button { border: 1px solid #007cff; background: rgba(0, 124, 255, 0.16); color: inherit; cursor: pointer }
  a { color: #73a9ff }
`

const page = (content: string) => `<!doctype html>
<html lang="en">
  <head>
    <meta charset="utf-8">
    <meta name="viewport" content="width=device-width, initial-scale=1">
    <meta name="referrer" content="no-referrer">
    <link rel="icon" type="image/png" href="/assets/images/icon.png">
    <title>New password – Tavrun</title>
    <style>${STYLE}</style>
  </head>
  <body><main><h1>New password</h1>${content}</main></body>
</html>`

/** Where the link in the letter leads. It works without the app, on any device. */
export const newPasswordForm = (token: string, problem = '') =>
  page(`
    <form method="post">
      ${problem && `<p role="alert">${escapeText(problem)}</p>`}
      <input type="hidden" name="token" value="${escapeText(token)}">
      <input type="password" name="password" required minlength="6" maxlength="128" autofocus
        autocomplete="new-password" aria-label="New password" placeholder="At least 6 characters">
      <button>Save</button>
    </form>`)

export const newPasswordRefused = () =>
  page('<p>This link has been used or is too old. Ask for a new one where you <a href="/account">log in</a>.</p>')

export const newPasswordSaved = () =>
  page('<p>Your new password is saved. <a href="/account">Log in</a> with it on all your devices.</p>')
