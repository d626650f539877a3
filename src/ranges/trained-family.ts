import { DEFAULT_FAMILY, type RangeFamilyName } from '../core/range-families'
import { setting } from '../platform/setting'

/** The family that the player has chosen to train by. Trainers deal and grade by it, and the quizzes deal from it. */
export const trainedFamily = setting<RangeFamilyName>('preflopRange', DEFAULT_FAMILY, text => text || undefined)
