import { Injectable } from '@angular/core';

/** Opens the modals that pushes and links lead to. */
@Injectable({ providedIn: 'root' })
export class PushModalsService {
  async openEventInviteModal(_userEventId: string): Promise<void> {}

  async openTransactionModal(_transactionId?: string, _message?: string, _cleared?: boolean): Promise<void> {}

  async openRewardPointsModal(_gift: {
    points?: number | string;
    businessName?: string;
    loyaltyCardId?: string;
    message?: string;
  }): Promise<void> {}

  async openRewardGiftModal(_gift: { id?: string; businessName?: string; message?: string }): Promise<void> {}

  async openVirtualLoyaltyCard(_publisherId: string, _parentTitle?: string): Promise<void> {}
}
