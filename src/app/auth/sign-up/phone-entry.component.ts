import { Component, output, signal } from '@angular/core';
import { hearSteps } from 'app/shared/hear-steps';
import { SharedModule } from 'app/shared/shared.module';
import { ZelkSmsLoginComponent } from '../sms-login/sms-login.component';

/**
 * The view of the sign-in sheet for signing up or in by phone number. It contains the same form as the welcome page.
 */
@Component({
  selector: 'phone-entry',
  imports: [SharedModule, ZelkSmsLoginComponent],
  template: `
    @if (!isCodeSent()) {
      <p tabindex="-1">{{ 'SIGNUP.PHONE.willSend' | translate }}</p>
    }
    <zelk-sms-login (onShowingConfirmationCode)="isCodeSent.set($event)" />
    @if (!isCodeSent()) {
      <button type="button" class="link" (click)="back.emit()">{{ 'COMMON.back' | translate | titleCase }}</button>
    }
  `,
  styleUrl: './sheet-view.scss',
  styles: `
    zelk-sms-login {
      --number-ground: var(--zelk-surface);
      --number-ink: var(--ion-text-color);
    }
  `,
})
export class PhoneEntry {
  protected readonly isCodeSent = signal(false);

  readonly back = output();

  constructor() {
    // When the user returns from the code to the phone number, move the focus to the text above the number. The field
    // for the code focuses itself.
    hearSteps(() => (this.isCodeSent() ? null : 'number'));
  }
}
