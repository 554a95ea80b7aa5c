/*
 * Explains that notifications are off and leads the user to the phone's settings. The modal closes
 * in two ways: by the user's refusal, or by itself when the app is reopened and the push
 * permission turns out to be granted. If the permission is still missing on return, it stays open.
 */
import { Component, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { appReopened$ } from 'app/core/device/app';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PhoneService } from 'app/core/utils/phone.service';
import { SharedModule } from 'app/shared/shared.module';
import { filter, switchMap } from 'rxjs';
import { noteQuestion } from '../push/last-question';

/** Asks a user who has refused notifications to allow them in the phone's settings. */
@Component({
  selector: 'turn-notifications-on-modal',
  imports: [SharedModule],
  template: `
    <div class="moment">
      <ion-icon class="logo" name="notifications-off-outline" aria-hidden="true" />
      <h1>{{ 'MODALS.NOTIFICATION_PERMISSIONS.title' | translate }}</h1>
      <p>{{ 'MODALS.NOTIFICATION_PERMISSIONS.message' | translate }}</p>
      <ion-button expand="block" (click)="phone.openZelkSettings()">
        {{ 'MODALS.NOTIFICATION_PERMISSIONS.button' | translate }}
      </ion-button>
      <ion-button fill="clear" size="small" (click)="feedback.closeModal()">
        {{ 'MODALS.NOTIFICATION_PERMISSIONS.no_thanks' | translate }}
      </ion-button>
    </div>
  `,
  styleUrl: '../../shared/modals/moment.scss',
  styles: `
    .moment {
      padding-top: var(--zelk-space-8);
      padding-bottom: var(--zelk-space-3);
    }

    .logo {
      width: 56px;
      height: 56px;
      padding: 28px;
      background: var(--zelk-surface);
      box-shadow: none;
      color: var(--ion-color-tertiary);
    }
  `,
})
export class TurnNotificationsOnModalComponent {
  /**
   * Protected rather than private, since the template calls both services.
   */
  protected readonly phone = inject(PhoneService);
  protected readonly feedback = inject(FeedbackService);

  constructor() {
    // Runs once for each modal that is created, whichever button the user taps later. It isn't
    // awaited, so the modal doesn't wait for it.
    void noteQuestion();
    // Injected here because the callback below runs later, outside the injection context.
    // `takeUntilDestroyed()` needs that context too, so the subscription belongs in the
    // constructor. If the app is reopened twice quickly, `switchMap` drops the result of the older
    // check.
    const permissions = inject(PermissionsService);
    // Close the modal if the user has allowed notifications in the phone's settings and comes back to the app.
    appReopened$
      .pipe(
        switchMap(() => permissions.checkPermissions('push')),
        filter((permission) => permission === 'granted'),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.feedback.closeModal());
  }
}
