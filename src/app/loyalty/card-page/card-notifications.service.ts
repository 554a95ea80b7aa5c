import { Injectable, inject } from '@angular/core';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import { goToPhones } from 'app/auth/pushes/push-entries';
import { firstNotNull } from 'app/core/first-not-null';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { StoreService } from 'app/core/store/store.service';
import { CelebrationService } from '../celebration/celebration.service';
import { LoyaltyService } from '../loyalty.service';

/**
 * Turns the push notifications of a loyalty card's business on or off. Each method returns the changed fields of the
 * card, or null if nothing changed.
 */
@Injectable({ providedIn: 'root' })
export class CardNotificationsService {
  private readonly celebrations = inject(CelebrationService);
  private readonly loyalty = inject(LoyaltyService);
  private readonly permissions = inject(PermissionsService);
  private readonly store = inject(StoreService);

  async toggle(card: LoyaltyCard): Promise<LoyaltyCard | null> {
    const changes = await this.loyalty.toggleNotifications(!card.notificationsEnabled, card);
    if (changes) this.celebrations.startCelebration();
    return changes;
  }

  /** If the user has new phones since the notifications were turned on, subscribes these phones, too. */
  async checkPushEndpoints(card: LoyaltyCard): Promise<LoyaltyCard | null> {
    if (!card.notificationsEnabled || (await this.permissions.checkPermissions('push')) !== 'granted') return null;
    const { pushTokens } = await firstNotNull(this.store.object$('currentUser'));
    if (!pushTokens?.length || goToPhones(card.pushSubscriptions, pushTokens)) return null;
    return this.loyalty.toggleNotifications(true, card, true);
  }
}
