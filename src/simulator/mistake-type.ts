import type { MistakeType } from '../services/simulator-session'

/** Bets, raises and all-ins are one kind of action. */
const kindOf = (action: string): string => /^(fold|check|call)/.exec(action.toLowerCase())?.[0] ?? 'aggressive'

/** What a wrong action was too much of. Nothing where no such word fits, as for a check in place of a call. */
export function classifyMistakeType(heroAction: string, correctAction: string): MistakeType | undefined {
  const [hero, correct] = [kindOf(heroAction), kindOf(correctAction)]
  if (hero === correct) return undefined
  if (hero === 'fold') return 'overfolding'
  if (hero === 'aggressive') return 'overplaying'
  if (correct === 'aggressive') return 'underplaying'
  return hero === 'call' && correct === 'fold' ? 'overcalling' : undefined
}
