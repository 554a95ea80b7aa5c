import { Injectable, inject } from '@angular/core';
import { injectTranslate } from 'app/core/language/translate';
import { hasModal } from 'app/core/modals';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';

/** Stands before what only works with an account. */
@Injectable({ providedIn: 'root' })
export class SignInFirstService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly translate = injectTranslate();

  /** Whether somebody is signed in; who isn't is asked to do so. */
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
