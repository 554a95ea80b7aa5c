import { Injectable, inject } from '@angular/core';
import { injectTranslate } from 'app/core/language/translate';
import { hasModal } from 'app/core/modals';
import { StoreService } from 'app/core/store/store.service';
import { UtilsService } from 'app/core/utils/utils.service';

/** Stands before what only works with an account. */
@Injectable({ providedIn: 'root' })
export class SignInFirstService {
  private readonly store = inject(StoreService);
  private readonly utils = inject(UtilsService);
  private readonly translate = injectTranslate();

  /** Whether somebody is signed in; who isn't is asked to do so. */
  check(): boolean {
    if (!this.store.isGuest()) return true;
    this.askToSignIn();
    return false;
  }

  private askToSignIn(): void {
    if (hasModal('app-signup')) void this.utils.openModal('app-signup');
    else void this.utils.showToast(this.translate('AUTH_MODAL.signInFirst'), 4000, '', ['/welcome']);
  }
}
