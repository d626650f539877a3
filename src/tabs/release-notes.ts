interface ReleaseNote {
  readonly version: string
  /** As in 2027-01-31. */
  readonly date: string
  /** The release in one sentence. */
  readonly highlights?: string
  readonly changes: readonly { readonly type: string; readonly text: string }[]
  readonly links?: readonly { readonly label: string; readonly url: string }[]
}

/** The newest first. */
export const notes: readonly ReleaseNote[] = [
  {
    version: '4.6.16',
    date: '2027-01-01',
    highlights: 'An account takes your levels, scores and statistics to every device.',
    changes: [
      { type: 'Added', text: 'Sign up, and the levels that you have reached as a guest go with you.' },
      { type: 'Added', text: 'The leaderboard shows the best of the month, and a chart of your own scores.' },
      { type: 'Added', text: 'Your mistakes are kept with their hands, and the spots that cost you most come back.' },
      { type: 'Added', text: 'A preflop trainer, a postflop trainer and an odds calculator.' },
      { type: 'Added', text: 'Seven short lessons for newcomers, and sixteen articles to read inside the app.' },
      { type: 'Added', text: 'Copy a chart, change it, and play by your own ranges.' },
      { type: 'Added', text: 'A few questions at the first start lead you to the right exercise.' },
      { type: 'Changed', text: 'A level that you reach without a network is kept and arrives later.' },
    ],
  },
  {
    version: '4.6.15',
    date: '2027-01-01',
    highlights: 'Preflop charts that a coach would hand out.',
    changes: [
      { type: 'Improved', text: 'Raises, calls and bluffs are chosen together, seat by seat.' },
      { type: 'Fixed', text: 'Aces never fold, and all-ins are called by their price.' },
    ],
  },
  {
    version: '4.6.14',
    date: '2027-01-01',
    highlights: 'The simulator plays whole hands, and explains every mistake.',
    changes: [
      { type: 'Added', text: 'Play from the deal to the showdown, or only the street that you want to train.' },
      { type: 'Added', text: 'After a mistake you see the range or the gameplan behind the right answer.' },
      { type: 'Fixed', text: 'A raise of your whole stack counts as an all-in, also with short stacks.' },
    ],
  },
  {
    version: '4.6.13',
    date: '2027-01-01',
    highlights: 'A gameplan tells what to do after the flop, how much to bet, and why.',
    changes: [
      { type: 'Added', text: 'One sheet for every kind of spot, with the hands that belong to each action.' },
      { type: 'Added', text: 'Tap any cell to read the reason behind it.' },
    ],
  },
  {
    version: '4.6.12',
    date: '2027-01-01',
    highlights: 'Three quizzes with nine levels each: hand ranking, best hand and pot odds.',
    changes: [
      { type: 'Added', text: 'Play against the clock for a score, or practice without one.' },
      { type: 'Added', text: 'Wrong answers are explained and can be asked again.' },
    ],
  },
  {
    version: '4.6.11',
    date: '2027-01-01',
    highlights: 'The range viewer shows every preflop decision of the built-in charts.',
    changes: [
      { type: 'Added', text: 'Every chart has an address of its own to keep or to share.' },
      { type: 'Added', text: 'Charts for six players can be printed.' },
    ],
  },
]

/** The highest version first, wherever it stands in the list. */
export const sortedNotes = (list: readonly ReleaseNote[]): ReleaseNote[] =>
  [...list].sort((a, b) => b.version.localeCompare(a.version, 'en', { numeric: true }))

/** The calendar day as it is written, whatever the time zone. */
export const dateText = (date: string): string =>
  new Date(date).toLocaleDateString('en-US', { dateStyle: 'medium', timeZone: 'UTC' })
