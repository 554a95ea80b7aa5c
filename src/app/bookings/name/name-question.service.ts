import { Injectable, inject } from '@angular/core';
import { signedInUser } from 'app/auth/signed-in-user';
import { preferences } from 'app/core/device/preferences';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { NameModal, nameAsked } from './name.modal';

/** Venues read who has booked. Whoever has signed up by phone a moment ago has no name yet. */
@Injectable({ providedIn: 'root' })
export class NameQuestionService {
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);

  /** Asks for the name that the user's record lacks. The user may give none. */
  async ask(): Promise<void> {
    const user = await signedInUser(this.store);
    if (!user || user.firstName || (await preferences.get(nameAsked(user)))) return;
    await this.feedback.openModal(NameModal, {}, 'auto-height ios-slide-modal');
  }
}
