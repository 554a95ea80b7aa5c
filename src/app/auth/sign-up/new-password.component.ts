/*
 * Collects the code from the e-mail and the new password, which is typed twice. The values stay in
 * the reset form of the injected `EmailSignIn`, so the outputs carry no data and `resetPassword()`
 * reads the form itself.
 */
import { Component, inject, output } from '@angular/core';
import { FormRoot } from '@angular/forms/signals';
import { SharedModule } from 'app/shared/shared.module';
import { AccountField } from './account-field.component';
import { EmailSignIn } from './email-sign-in';

@Component({
  selector: 'new-password',
  imports: [SharedModule, AccountField, FormRoot],
  template: `
    <form [formRoot]="form" (submit)="submitted.emit()">
      <strong tabindex="-1">{{ 'SIGNUP.codeSent' | translate }}</strong>
      <account-field type="email" autocomplete="email" [label]="'COMMON.email' | translate" [field]="form.email" />
      <account-field
        autocomplete="one-time-code"
        inputmode="numeric"
        [label]="'SIGNUP.codeTitle' | translate"
        [field]="form.code"
      />
      <account-field
        type="password"
        autocomplete="new-password"
        [label]="'LOGIN.newPassword' | translate"
        [placeholder]="'COMMON.password' | translate"
        hint="SIGNUP.passwordLength"
        [field]="form.password"
      />
      <account-field
        type="password"
        autocomplete="new-password"
        [label]="'LOGIN.confirmPassword' | translate"
        [placeholder]="'COMMON.password' | translate"
        [field]="form.passwordConfirm"
      />
      <button type="button" class="link" (click)="resend.emit()">{{ 'SIGNUP.codeAgain' | translate }}</button>
      <ion-button type="submit" expand="block" tapticClick [disabled]="!form().valid()">{{
        'LOGIN.setPassword' | translate
      }}</ion-button>
      <button type="button" class="link" (click)="back.emit()">{{ 'COMMON.back' | translate | titleCase }}</button>
    </form>
  `,
  styleUrl: './sheet-view.scss',
})
export class NewPassword {
  /**
   * `EmailSignIn` resets this form whenever a reset code has been sent: it fills in the address as
   * the account spells it and empties the other fields. The user can't edit the address, which has
   * to match the account that the code belongs to.
   */
  protected readonly form = inject(EmailSignIn).passwordResetForm;

  /**
   * The two passwords may still differ at this point. `resetPassword()` then shows a toast and
   * sends nothing.
   */
  readonly submitted = output();
  readonly resend = output();
  readonly back = output();
}
