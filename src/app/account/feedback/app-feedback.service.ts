/*
 * Saves feedback in the backend and tells the user the outcome with a toast. A recommendation
 * takes the same path: the venue and the user's details become one text, which is then saved like
 * any other feedback. The boolean result lets the calling form decide whether to close or to keep
 * its text.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { createFeedbackMutation } from 'app/api/documents/feedback';
import { Drafts } from 'app/api/drafts';
import { isFailure } from 'app/api/error-type';
import type { Feedback } from 'app/api/models/feedback';
import { signedInUser } from 'app/auth/signed-in-user';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { type Recommendation, recommendationText } from './recommendation-text';

/** Sends users' feedback on the app, and the venues that they recommend. */
@Injectable({ providedIn: 'root' })
export class AppFeedbackService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly toasts = inject(FeedbackService);

  private readonly drafts = new Drafts();

  /** Sends feedback, and shows a toast. Resolves to whether the backend has saved it. */
  async saveFeedback(feedback: string, header?: string): Promise<boolean> {
    // Without a signed-in user, the record gets this fixed text in place of an id.
    const userId = (await signedInUser(this.store))?.id ?? 'Annonymous user';
    const now = Date.now();
    const record: Feedback = { userId, feedback, createdAt: now, updatedAt: now };
    // The key is made of the user and the text, but not of the times, which differ with each
    // attempt. The record's id comes from the callback's argument.
    const saved = await this.drafts.send([userId, feedback], (id) =>
      this.createOnce(createFeedbackMutation, { ...record, id }),
    );
    if (isFailure(saved)) return this.apologise();
    void this.toasts.showToast(translate('TOAST.feedbackMessage'), { duration: 3000, header });
    return true;
  }

  async recommend(place: Recommendation): Promise<boolean> {
    const user = await signedInUser(this.store);
    // Without a user nothing is sent, because the text needs their id and contact details.
    return user ? this.saveFeedback(recommendationText(user, place), translate('FEEDBACK.thanks')) : this.apologise();
  }

  /**
   * Returns the literal false, so that a caller can show the toast and report the failure in one
   * statement.
   */
  private apologise(): false {
    const header = translate('COMMON.ooops');
    void this.toasts.showToast(translate('FEEDBACK.error'), { duration: 3000, header });
    return false;
  }
}
