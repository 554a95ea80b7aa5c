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
      <strong>We just sent a code to your email to verify it's you.</strong>
      <account-field
        type="email"
        autocomplete="email"
        [label]="'COMMON.email' | translate | titleCase"
        [field]="form.email"
      />
      <account-field
        autocomplete="one-time-code"
        inputmode="numeric"
        [label]="'SIGNUP.codeTitle' | translate"
        [field]="form.code"
      />
      <account-field
        type="password"
        autocomplete="new-password"
        label="Set new password"
        placeholder="Password"
        hint="SIGNUP.passwordLength"
        [field]="form.password"
      />
      <account-field
        type="password"
        autocomplete="new-password"
        label="Confirm new password"
        placeholder="Password"
        [field]="form.passwordConfirm"
      />
      <button type="button" class="link" (click)="resend.emit()">Send the code again?</button>
      <ion-button type="submit" expand="block" tapticClick [disabled]="!form().valid()">Set New Password</ion-button>
      <button type="button" class="link" (click)="back.emit()">{{ 'COMMON.back' | translate | titleCase }}</button>
    </form>
  `,
  styleUrl: './sheet-view.scss',
})
export class NewPassword {
  protected readonly form = inject(EmailSignIn).passwordResetForm;

  readonly submitted = output();
  readonly resend = output();
  readonly back = output();
}
