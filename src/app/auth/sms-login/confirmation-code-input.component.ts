import { Component, afterNextRender, output, viewChild } from '@angular/core';
import { IonInputOtp } from '@ionic/angular/ion-input-otp';

/**
 * The field for the code that was sent to a phone. The user types or pastes it, or the phone suggests it. Emits the
 * code once it is complete.
 */
@Component({
  selector: 'zelk-confirmation-code-input',
  imports: [IonInputOtp],
  template: `<ion-input-otp fill="solid" shape="soft" (ionComplete)="submitCode.emit($event.detail.value!)" />`,
  styles: `
    ion-input-otp:is(.ios, .md) {
      --background: color-mix(in srgb, currentcolor 16%, transparent);
      --border-color: transparent;
      --border-radius: var(--zelk-radius-small);
      --color: currentcolor;
      --height: 4rem;
      --highlight-color-focused: currentcolor;
      --padding-start: 0;
      --padding-end: 0;
      --width: min(3.5rem, 18vw);

      font-size: 2rem;
      font-weight: 700;
    }
  `,
})
export class ZelkConfirmationCodeInputComponent {
  readonly submitCode = output<string>();

  private readonly field = viewChild.required(IonInputOtp);

  constructor() {
    // Focus the field only after the keyboard of the previous field, for the phone number, has closed.
    afterNextRender(() => setTimeout(() => void this.field().setFocus(), 500));
  }
}
