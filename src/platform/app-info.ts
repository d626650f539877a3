import { version } from '../../package.json'

export const appInfo = { version }
