/**
 * The heads-up preflop lines that reach the flop: "u" is the user, "o" the opponent, each action with its seat.
 * The order is that of the hand-reading draw.
 */
export enum PostflopScenario {
  URaiseBTN_OCallBB = 'uRaiseBTN_oCallBB',
  URaiseCO_OCallBTN = 'uRaiseCO_oCallBTN',
  URaiseLJ_OCallBTN = 'uRaiseLJ_oCallBTN',
  URaiseSB_OCallBB = 'uRaiseSB_oCallBB',
  ORaiseLJ_UCallBTN = 'oRaiseLJ_uCallBTN',
  ORaiseCO_UCallBTN = 'oRaiseCO_uCallBTN',
  ORaiseBTN_UCallBB = 'oRaiseBTN_uCallBB',
  ORaiseSB_UCallBB = 'oRaiseSB_uCallBB',
  ORaiseLJ_URaiseBTN_OCallLJ = 'oRaiseLJ_uRaiseBTN_oCallLJ',
  ORaiseBTN_URaiseBB_OCallBTN = 'oRaiseBTN_uRaiseBB_oCallBTN',
  ORaiseCO_URaiseSB_OCallCO = 'oRaiseCO_uRaiseSB_oCallCO',
  ORaiseLJ_URaiseBB_OCallLJ = 'oRaiseLJ_uRaiseBB_oCallLJ',
  ORaiseCO_URaiseBTN_OCallCO = 'oRaiseCO_uRaiseBTN_oCallCO',
  URaiseBTN_ORaiseBB_UCallBTN = 'uRaiseBTN_oRaiseBB_uCallBTN',
  URaiseCO_ORaiseBB_UCallCO = 'uRaiseCO_oRaiseBB_uCallCO',
  URaiseHJ_ORaiseSB_UCallHJ = 'uRaiseHJ_oRaiseSB_uCallHJ',
  URaiseCO_ORaiseBTN_UCallCO = 'uRaiseCO_oRaiseBTN_uCallCO',
  URaiseBTN_ORaiseBB_URaiseBTN_OCallBB = 'uRaiseBTN_oRaiseBB_uRaiseBTN_oCallBB',
  URaiseSB_ORaiseBB_URaiseSB_OCallBB = 'uRaiseSB_oRaiseBB_uRaiseSB_oCallBB',
  ORaiseCO_URaiseBTN_ORaiseCO_UCallBTN = 'oRaiseCO_uRaiseBTN_oRaiseCO_uCallBTN',
  ORaiseBTN_URaiseBB_ORaiseBTN_UCallBB = 'oRaiseBTN_uRaiseBB_oRaiseBTN_uCallBB',
}
