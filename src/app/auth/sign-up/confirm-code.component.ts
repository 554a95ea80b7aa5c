/*
 * Takes the code from the user and passes it to the parent through `submitted`, without sending a
 * request itself. The shared `EmailSignIn` is read for the account alone: its address is
 * displayed, and its password decides the button's label.
 */
import { Component, inject, output, signal } from '@angular/core';
import { FormRoot, form, required } from '@angular/forms/signals';
import { SharedModule } from 'app/shared/shared.module';
import { AccountField } from './account-field.component';
import { EmailSignIn } from './email-sign-in';

/** The form for the code that was sent to the account's e-mail address. */
@Component({
  selector: 'confirm-code',
  imports: [SharedModule, AccountField, FormRoot],
  template: `
    <form [formRoot]="form" (submit)="submitted.emit(code())">
      <strong tabindex="-1">{{ 'SIGNUP.codeSent' | translate }}</strong>
      <p>{{ account().email }}</p>
      <account-field
        autocomplete="one-time-code"
        inputmode="numeric"
        [label]="'SIGNUP.codeTitle' | translate"
        [field]="form"
      />
      <button type="button" class="link" (click)="resend.emit()">{{ 'SIGNUP.codeAgain' | translate }}</button>
      <ion-button type="submit" expand="block" tapticClick [disabled]="!form().valid()">
        {{ account().password ? ('SIGNUP.signUpBtn' | translate) : ('COMMON.next' | translate | titleCase) }}
      </ion-button>
      <button type="button" class="link" (click)="back.emit()">{{ 'COMMON.back' | translate | titleCase }}</button>
    </form>
  `,
  styleUrl: './sheet-view.scss',
})
export class ConfirmCode {
  /**
   * The password is empty if the user has forgotten it. Confirming then leads to a password reset
   * instead of a sign-in, so the button says "next" rather than "sign up".
   */
  protected readonly account = inject(EmailSignIn).account;
  protected readonly code = signal('');
  /**
   * The form is a single string field, so the template passes the form itself to `account-field`.
   */
  protected readonly form = form(this.code, (code) => required(code));

  readonly submitted = output<string>();
  readonly resend = output();
  readonly back = output();
}
