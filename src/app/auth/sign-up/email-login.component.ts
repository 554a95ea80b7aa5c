/*
 * Shows the login form and reports the user's choices to the parent. The input lives in the
 * injected `EmailSignIn`, so `submitted` carries no data: `EmailSignIn.login()` reads the same
 * form.
 */
import { Component, inject, output } from '@angular/core';
import { FormRoot } from '@angular/forms/signals';
import { SharedModule } from 'app/shared/shared.module';
import { AccountField } from './account-field.component';
import { EmailSignIn } from './email-sign-in';

@Component({
  selector: 'email-login',
  imports: [SharedModule, AccountField, FormRoot],
  template: `
    <form [formRoot]="form" (submit)="submitted.emit()">
      <account-field
        type="email"
        autocomplete="email"
        placeholder="you@example.com"
        clearOnEdit
        clearInput
        [label]="'COMMON.email' | translate"
        [field]="form.email"
      />
      <account-field
        type="password"
        autocomplete="current-password"
        [placeholder]="'COMMON.password' | translate"
        clearOnEdit
        clearInput
        [label]="'COMMON.password' | translate"
        [field]="form.password"
      />
      <button type="button" class="link" (click)="forgotten.emit()">{{ 'LOGIN.forgotten' | translate }}</button>
      <ion-button type="submit" expand="block" tapticClick [disabled]="!form().valid()">{{
        'LOGIN.button' | translate
      }}</ion-button>
      <button type="button" class="link" (click)="signUp.emit()">{{ 'SIGNUP.signUpBtn' | translate }}</button>
    </form>
  `,
  styleUrl: './sheet-view.scss',
})
export class EmailLogin {
  /**
   * This form and the sign-up form edit one signal, so what was typed in one is still there in the
   * other. The address of the last sign-in may already be filled in.
   */
  protected readonly form = inject(EmailSignIn).loginForm;

  readonly submitted = output();
  /**
   * Comes from a button that doesn't submit, so it works without a password.
   */
  readonly forgotten = output();
  readonly signUp = output();
}
