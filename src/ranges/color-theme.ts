import { choice } from '../platform/setting'

export type ColorTheme = 'theme_1' | 'theme_2'

/** The colours of raise and call, and the colour set of `tokens.css` that has them. */
export const COLOR_THEMES = [
  { theme: 'theme_1', colorSet: '1', colors: 'Red and green' },
  { theme: 'theme_2', colorSet: '2', colors: 'Blue and yellow' },
] as const

export const colorTheme = choice<ColorTheme>('theme', ['theme_1', 'theme_2'], 'theme_1')

/** Gives every chart of the page the colours of the stored theme. */
export function applyColorTheme(): void {
  const stored = colorTheme.read()
  document.body.dataset['colorSet'] = COLOR_THEMES.find(({ theme }) => theme === stored)!.colorSet
}
