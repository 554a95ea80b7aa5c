import { Injectable, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { StoreService } from 'app/core/store/store.service';
import { UtilsService } from 'app/core/utils/utils.service';

/** Stands before what only works with an account. */
@Injectable({ providedIn: 'root' })
export class SignInFirstService {
  private readonly store = inject(StoreService);
  private readonly utils = inject(UtilsService);
  private readonly translate = inject(TranslateService);

  /** Whether somebody is signed in; who isn't is asked to do so. */
  check(): boolean {
    if (this.store.getKey<boolean>('authenticated')) return true;
    void this.utils.showToast(this.translate.instant('AUTH_MODAL.signInFirst') as string, 3000);
    return false;
  }
}
