/*
 * Shows the sign-up form and leaves creating the account to the parent, which learns of the user's
 * choices through the outputs. The input stays in the injected `EmailSignIn`, where `signUp()`
 * reads it.
 */
import { Component, inject, output } from '@angular/core';
import { FormRoot } from '@angular/forms/signals';
import { SharedModule } from 'app/shared/shared.module';
import { AccountField } from './account-field.component';
import { EmailSignIn } from './email-sign-in';

/**
 * Both fields are `patient`, so a half-typed address shows no error until the user leaves the
 * field. The password's hint is also the message of its length rule, so the user sees the rule
 * before breaking it.
 */
@Component({
  selector: 'email-sign-up',
  imports: [SharedModule, AccountField, FormRoot],
  template: `
    <form [formRoot]="form" (submit)="submitted.emit()">
      <p tabindex="-1">{{ 'SIGNUP.invitation' | translate }}</p>
      <account-field
        type="email"
        autocomplete="email"
        placeholder="you@example.com"
        clearOnEdit
        patient
        [label]="'COMMON.email' | translate"
        [field]="form.email"
      />
      <account-field
        type="password"
        autocomplete="new-password"
        [placeholder]="'COMMON.password' | translate"
        hint="SIGNUP.passwordLength"
        clearOnEdit
        patient
        [label]="'COMMON.password' | translate"
        [field]="form.password"
      />
      <ion-button type="submit" expand="block" tapticClick [disabled]="!form().valid()">
        {{ 'SIGNUP.signUpBtn' | translate }}
      </ion-button>
      <p>{{ 'SIGNUP.hasAccount' | translate }}</p>
      <div class="links">
        <button type="button" class="link" (click)="login.emit()">{{ 'LOGIN.button' | translate }}</button>
        <button type="button" class="link" (click)="forgotten.emit()">{{ 'LOGIN.forgotten' | translate }}</button>
      </div>
    </form>
  `,
  styleUrl: './sheet-view.scss',
})
export class EmailSignUp {
  /**
   * Shares its input with the login form. That lets `signUp()` go on to `login()` with the same
   * address and password if the account already exists.
   */
  protected readonly form = inject(EmailSignIn).signUpForm;

  readonly submitted = output();
  readonly login = output();
  readonly forgotten = output();
}
