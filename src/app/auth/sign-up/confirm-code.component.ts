import { Component, booleanAttribute, input, model, output } from '@angular/core';
import { FormRoot, form, required } from '@angular/forms/signals';
import { SharedModule } from 'app/shared/shared.module';
import { AccountField } from './account-field.component';

/** Takes the code that has been sent to the address of an account. */
@Component({
  selector: 'confirm-code',
  imports: [SharedModule, AccountField, FormRoot],
  template: `
    <form [formRoot]="form" (submit)="submitted.emit()">
      <strong>We just sent a code to your email to verify it's you.</strong>
      <account-field
        autocomplete="one-time-code"
        inputmode="numeric"
        [label]="'SIGNUP.codeTitle' | translate"
        [field]="form"
      />
      @if (canResend()) {
        <button type="button" class="link" (click)="resend.emit()">Send the code again?</button>
      }
      <ion-button type="submit" expand="block" tapticClick [disabled]="!form().valid()">
        {{ 'SIGNUP.signUpBtn' | translate }}
      </ion-button>
      <button type="button" class="link" (click)="back.emit()">{{ 'COMMON.back' | translate | titleCase }}</button>
    </form>
  `,
  styleUrl: './sheet-view.scss',
})
export class ConfirmCode {
  readonly code = model('');
  readonly canResend = input(false, { transform: booleanAttribute });

  readonly submitted = output();
  readonly resend = output();
  readonly back = output();

  protected readonly form = form(this.code, (code) => required(code));
}
