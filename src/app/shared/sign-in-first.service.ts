import { Injectable, inject } from '@angular/core';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';

/** Why an account is worth having, in the sign-in sheet. */
export interface TopicData {
  title: string;
  content: string;
}

/** Guards actions that need an account. */
@Injectable({ providedIn: 'root' })
export class SignInFirstService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);

  /** Tells whether somebody is signed in; if not, it asks the user to sign in. */
  check(topicData?: TopicData): boolean {
    if (!this.store.isGuest()) return true;
    void this.feedback.openModal('app-signup', { topicData });
    return false;
  }
}
