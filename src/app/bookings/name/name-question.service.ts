import { Injectable, inject } from '@angular/core';
import { signedInUser } from 'app/auth/signed-in-user';
import { preferences } from 'app/core/device/preferences';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { NameModal, nameAsked } from './name.modal';

/** Asks for the user's name before a booking, since the venue needs it. A new account may have none. */
@Injectable({ providedIn: 'root' })
export class NameQuestionService {
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);

  /** Asks for the name if the user's record has none, once per device. The user may skip the question. */
  async ask(): Promise<void> {
    const user = await signedInUser(this.store);
    if (!user || user.firstName || (await preferences.get(nameAsked(user)))) return;
    await this.feedback.openModal(NameModal, {}, 'auto-height ios-slide-modal');
  }
}
