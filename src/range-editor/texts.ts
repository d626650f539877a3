/**
 * Notes on the cash and MTT ranges as one HTML string; the empty entry leaves a blank line between
 * them.
 */
export const FORMAT_INFO = [
  'The cash game ranges are based on rake at 50 NL and 2.5 bb open size UTG - BTN.',
  'They are no copy of a full solution: at the edge of a range, a solver may prefer the next kicker.',
  '',
  'The MTT (Multi-Table Tournament) ranges are based on ChipEV and 0.125 bb ante.',
].join('<br>')
