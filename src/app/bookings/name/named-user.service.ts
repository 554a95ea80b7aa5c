import { Injectable, inject } from '@angular/core';
import type { User } from 'app/api/models/user';
import { signedInUser } from 'app/auth/signed-in-user';
import { preferences } from 'app/core/device/preferences';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';

/** Each user is asked once on a phone. */
export const nameAsked = ({ id }: User) => `zelk-name-asked ${id}`;

/** Who books, by the name that the venue reads. */
@Injectable({ providedIn: 'root' })
export class NamedUserService {
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);

  /** As `signedInUser`. Whoever has signed up by phone a moment ago is asked for a name, and may give none. */
  async get(): Promise<User | null> {
    const user = await signedInUser(this.store);
    if (!user || user.firstName || (await preferences.get(nameAsked(user)))) return user;
    await this.feedback.openModal('name-modal', {}, 'auto-height ios-slide-modal');
    return this.store.getObject('currentUser');
  }
}
