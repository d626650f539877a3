export const appInfo = { version: '4.6.16' }
