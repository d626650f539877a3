import { choice } from '../platform/setting'

export type ColorTheme = 'theme_1' | 'theme_2'

export const colorTheme = choice<ColorTheme>('theme', ['theme_1', 'theme_2'], 'theme_1')

/** Gives every chart of the page the colours of the stored theme. */
export function applyColorTheme(): void {
  document.body.dataset['colorSet'] = colorTheme.read() === 'theme_2' ? '2' : '1'
}
