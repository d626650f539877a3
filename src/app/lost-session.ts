import { inject } from '@angular/core'
import { BACKEND } from '../platform/backend'
import { PlayerSession } from '../services/player-session'
import { AccountNotice } from '../tabs/account-notice'

/** Who sets a new password is a guest on his other devices. They tell him so, until he goes on or logs in. */
export function tellLostSessions(): void {
  const backend = inject(BACKEND)
  const notice = inject(AccountNotice)
  inject(PlayerSession).onChange(player => {
    if (player) notice.close()
    else if (backend.lostAccount !== null) notice.tell('Please log in again.')
  })
}
