import { parseLine, PostflopScenario, type LineAction } from '../core/postflop-lines'

/** Some lines are told in words of their own. */
const TOLD_OTHERWISE: Readonly<Partial<Record<PostflopScenario, readonly string[]>>> = {
  [PostflopScenario.URaiseHJ_ORaiseSB_UCallHJ]: ['You raised in HJ.', 'SB reraised.', 'You called.'],
  [PostflopScenario.URaiseBTN_ORaiseBB_URaiseBTN_OCallBB]: [
    'You raised in BTN.',
    'BB raised.',
    'You reraised.',
    'BB called.',
  ],
  [PostflopScenario.URaiseSB_ORaiseBB_URaiseSB_OCallBB]: [
    'You raised in SB.',
    'BB reraised.',
    'You reraised.',
    'BB called.',
  ],
}

function tell({ actor, action, seat }: LineAction, place: number): string {
  const raised = place === 0 ? 'raised' : 'reraised'
  const did = action === 'Call' ? 'called' : raised
  return actor === 'u' ? `You ${did} in ${seat}.` : `${seat} ${did}.`
}

/** How the two players came to the flop: "CO raised.", "You reraised in BTN.", "CO called." */
export const preflopInfo = (line: PostflopScenario): readonly string[] =>
  TOLD_OTHERWISE[line] ?? parseLine(line)!.map(tell)
