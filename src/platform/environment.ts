import { isDevMode } from '@angular/core'

/** The settings of a deployment. */
export const environment = {
  production: !isDevMode(),
  /** Where the phone apps find the server, such as "https://example.org". A browser has the app from there. */
  server: '',
  /** Off, events still reach the usage analytics. */
  productAnalytics: true,
  /** The project key of the session recording that a phone project may bring along. Without it nothing is recorded. */
  sessionRecordingKey: '',
  /** The e-mail addresses of accounts that take pictures for the stores. Trainers hide their header from them. */
  screenshotAccounts: [] as readonly string[],
  /** The names of players who are offered "Close flop" in the odds calculator. */
  closeFlopTesterNames: [] as readonly string[],
  /** The e-mail addresses of accounts that can write out their range collections as JSON. */
  adminAccounts: [] as readonly string[],
  supportEmail: 'support@tavrun.app',
  instagram: 'https://www.instagram.com/tavrun/',
  /** Help for players who lose control. */
  saferGambling: 'https://www.begambleaware.org/',
  /** A page that plays thousands of hands to show the swings. Without it the bankroll lesson has no link. */
  varianceCalculator: '',
  stores: {
    appstore: 'https://apps.apple.com/us/iphone/search?term=Tavrun',
    googleplay: 'https://play.google.com/store/apps/details?id=app.tavrun&utm_source=tavrun',
  },
}
