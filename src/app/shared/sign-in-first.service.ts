import { Injectable, inject } from '@angular/core';
import { injectTranslate } from 'app/core/language/translate';
import { hasModal } from 'app/core/modals';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';

/** Guards actions that need an account. */
@Injectable({ providedIn: 'root' })
export class SignInFirstService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly translate = injectTranslate();

  /** Tells whether somebody is signed in; if not, it asks the user to sign in. */
  check(): boolean {
    if (!this.store.isGuest()) return true;
    this.askToSignIn();
    return false;
  }

  private askToSignIn(): void {
    const message = this.translate('AUTH_MODAL.signInFirst');
    if (hasModal('app-signup')) void this.feedback.openModal('app-signup');
    else void this.feedback.showToast(message, { duration: 4000, route: ['/welcome'] });
  }
}
