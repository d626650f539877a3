/*
 * Holds the texts behind the info icons as pairs of header and message, keyed by topic. The
 * messages are HTML strings, put together once when the module loads, and some take sentences from
 * constants of other modules. The type of the topics is derived from the keys, so a new entry
 * extends it, and a removed one fails to compile wherever its topic is still named.
 */
import { NO_FULL_SOLUTION, RANGE_TYPE_INFO } from '../ranges/range-choice'
import { SKIPS_DEAL } from '../training/animation-speed'

/** What the info icons tell. Paragraphs are separated by a blank line; names are set in bold. */
const alert = (header: string, ...paragraphs: string[]) => ({ header, message: paragraphs.join('<br><br>') })

/**
 * Each argument after the header becomes one paragraph: 'mode' has three and so two breaks between
 * them, 'players' has one and no break. The texts are markup, so a literal `<` or `&` in a new one
 * has to be written as an entity. Stack depths, opening sizes and the limits of a mode are written
 * out by hand rather than taken from the options, so a change to those settings has to be repeated
 * here.
 */
export const INFO = {
  mode: alert(
    'Mode',
    '<strong>Practice</strong> without time limit. ',
    '<strong>Play</strong> to track scores and compare progress.',
    '<strong>Play mode</strong> is not available when specific Preflop scenario is selected.',
  ),
  focusArea: alert(
    'Focus Area',
    '<strong>Full Hand</strong> - practice complete hands from preflop to river.',
    '<strong>Preflop</strong> - focus on preflop decisions only.',
    '<strong>Flop</strong> - practice play on the flop.',
    '<strong>Postflop</strong> - practice play from flop to river.',
  ),
  gameType: alert(
    'Game Type',
    `<strong>Cash</strong> - play with the money you bring to the table. Blinds stay the same. Ranges are based on NL50 rake and a 2.5 bb open size. ${NO_FULL_SOLUTION}`,
    '<strong>MTT</strong> - Multi-Table Tournament with rising blinds where players are knocked out as they lose their chips. Ranges are based on ChipEV with a 0.125 ante.',
  ),
  players: alert('Players', 'Number of players at the table.'),
  rangeType: alert('Range Type', RANGE_TYPE_INFO),
  stack: alert(
    'Stack',
    'Select how many big blinds you and your opponents have. Ranges and strategies will adapt automatically.',
    '<strong>Note:</strong> 5 bb, 10 bb, 20 bb, 40 bb, and 100 bb stacks are available in MTT Preflop mode.',
  ),
  openingSize: alert(
    'Opening Size',
    '<strong>2.5 bb</strong> — open raise 2.5 bb (EP1–BTN). SB opens 3 bb.',
    '<strong>2 bb</strong> — open raise 2 bb (EP1–BTN). SB opens 2.5 bb.',
    '<strong>3 bb</strong> — open raise 3 bb (EP1–BTN). SB opens 3.5 bb.',
  ),
  animationSpeed: alert(
    'Animation Speed',
    'Slide to speed up or slow down dealing animations and transitions during training.',
    `${SKIPS_DEAL} So does Enter.`,
  ),
  trainerMode: alert(
    'Trainer Mode',
    '<strong>Simulated Play</strong> - play full simulated hands from preflop to river.',
    "<strong>Assess Strength</strong> - assess the equity of your hand against your opponent's range. Helps you understand hand strength and improve hand reading skills.",
  ),
  rng: alert(
    'RNG',
    '<strong>RNG</strong> is a Random Number Generator. It helps you practice perfect mixing of strategies that are mixed. This is for very advanced players only.',
    '<strong>Off</strong> - all actions that are included with some frequency are approved.',
    '<strong>Low</strong> - Low numbers are aggressive action.',
    '<strong>High</strong> - High numbers are aggressive action.',
  ),
  action: alert(
    'Preflop Scenario',
    'Depending on stack size, all options might not be available.',
    '<strong>Any</strong> - mix all situations randomly.',
    '<strong>RFI</strong> - Raise First In (when the action folds to you).',
    '<strong>vs Raise</strong> - facing an initial open-raise.',
    '<strong>vs 3-bet</strong> - facing a 3-bet after you opened.',
    '<strong>vs 4-bet</strong> - facing a 4-bet after you 3-bet.',
    '<strong>vs 5-bet</strong> - facing a 5-bet after you 4-bet.',
  ),
  yourPosition: alert(
    'Your Position',
    'Choose your starting position to focus training from that seat.',
    '<strong>Multiple selections:</strong> Tap multiple positions to practice from several seats.',
    '<strong>Clear selections:</strong> Tap "Any" or tap a selected position again to deselect it.',
  ),
  opponentPosition: alert(
    'Opponent Position',
    "Choose your opponent's position to practice specific matchups.",
    '<strong>Multiple selections:</strong> Tap multiple positions to face opponents from several seats.',
    '<strong>Clear selections:</strong> Tap "Any" or tap a selected position again to deselect it.',
  ),
  recommendedSpot: alert(
    'Best Next Spot',
    'This spot is chosen from your preflop results based on how often it comes up and how much room you have to improve. It only appears when there is enough data.',
  ),
} as const

/**
 * A union of the keys above, such as 'mode' or 'stack'. `Choice` uses it for its `topic`, but not
 * every topic belongs to a choice: 'recommendedSpot' is shown by the dashboard.
 */
export type InfoTopic = keyof typeof INFO

/**
 * Stands apart from `INFO`, so its name doesn't become an `InfoTopic`. It has the same shape, a
 * header and a message, and can be spread into the options of an alert in the same way, with the
 * buttons added by the caller.
 */
export const NO_CUSTOM_RANGES = {
  header: 'No Custom Range Selected',
  message:
    'You have selected "Custom" for Gameplan - Preflop, but no custom ranges are available. Please select a different gameplan (Simple, Pro, or GTO) or create custom ranges in the Range Editor.',
}
