import { Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { outputFromObservable, toObservable } from '@angular/core/rxjs-interop';
import { preferences } from 'app/core/device/preferences';
import { LoggerService } from 'app/core/logging/logger.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PhoneService } from 'app/core/utils/phone.service';
import { SharedModule } from 'app/shared/shared.module';
import { AuthService } from '../auth.service';
import { COUNTRY_CODES, type CountryCode, defaultCountry } from '../country-codes/country-codes';
import { countryOf, nationalNumber } from '../country-codes/phone-number';
import { SignInService } from '../sign-in/sign-in.service';
import { ZelkConfirmationCodeInputComponent } from './confirmation-code-input.component';

/** The number that signed in last. The sign-in by e-mail keeps its address under the same name. */
interface LoginInfo {
  phone?: string;
  /** The two letters of the country. */
  code?: string;
}
const loginInfo = 'zelk-login-info';

/** Signs in by a code that is sent to the phone. A number that is new signs up on the way. */
@Component({
  selector: 'zelk-sms-login',
  imports: [SharedModule, ZelkConfirmationCodeInputComponent],
  templateUrl: './sms-login.component.html',
  styleUrl: './sms-login.component.scss',
})
export class ZelkSmsLoginComponent {
  private readonly auth = inject(AuthService);
  private readonly signIn = inject(SignInService);
  private readonly device = inject(PhoneService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);
  private readonly destroyRef = inject(DestroyRef);

  protected readonly phone = signal('');
  protected readonly country = signal(defaultCountry);
  protected readonly isValid = computed(() => /^[- +()\d]+$/.test(this.phone()) && /\d/.test(this.phone()));
  /** The user tried to go on with a number that can't be one. */
  protected readonly isRefused = signal(false);
  protected readonly showConfirmCode = signal(false);
  protected readonly loading = signal(false);

  readonly onShowingConfirmationCode = outputFromObservable(toObservable(this.showConfirmCode));

  constructor() {
    void this.fillIn();
  }

  protected onPhoneChange(text: string): void {
    this.phone.set(text);
    this.country.update((chosen) => countryOf(text, chosen));
    this.isRefused.set(false);
  }

  protected async openCountryCodeModal(): Promise<void> {
    if (this.loading()) return;
    const country = await this.feedback.openModal('country-code-modal');
    if (country) this.country.set(country);
  }

  protected async onSubmit(): Promise<void> {
    this.isRefused.set(!this.isValid());
    if (!this.isValid() || this.loading()) return;
    this.loading.set(true);
    void this.device.hideKeyboard();
    const isSent = await this.requestCode(this.country()).catch((error: unknown) => {
      this.logger.error(error, 'onSubmit - Sms Login');
      return false;
    });
    this.loading.set(false);
    if (this.destroyRef.destroyed) return;
    if (isSent) this.showConfirmCode.set(true);
    else void this.feedback.showToast('There was an issue logging you in', { duration: 3000 });
  }

  protected async submitCode(code: string): Promise<void> {
    if (this.loading()) return;
    this.loading.set(true);
    try {
      if (await this.signIn.sendLoginConfirmCode(code)) await this.auth.init();
    } finally {
      this.loading.set(false);
    }
  }

  protected hideConfirmCodeForm(): void {
    this.showConfirmCode.set(false);
  }

  private async requestCode(country: CountryCode): Promise<boolean> {
    const phone = await nationalNumber(this.phone(), country);
    this.phone.set(phone);
    const number = country.dial_code + phone;
    // This fails for most numbers, which have an account. Any other fault shows when the code is asked for.
    await this.signIn.signUp(number, throwAwayPassword(), 'phone_number');
    // Who has left the page may be signed in by now, and asking for a code would end that.
    if (this.destroyRef.destroyed) return false;
    const failure = await this.signIn.login(number, undefined, true);
    if (failure) return false;
    void preferences.setJson(loginInfo, { phone, code: country.code } satisfies LoginInfo);
    return true;
  }

  private async fillIn(): Promise<void> {
    const { phone, code } = (await preferences.getJson<LoginInfo>(loginInfo)) ?? {};
    if (!phone || this.phone()) return;
    this.phone.set(phone);
    this.country.set(COUNTRY_CODES.find((row) => row.code === code) ?? defaultCountry);
  }
}

/** An account needs one, also when it is only ever entered by a code. */
function throwAwayPassword(): string {
  return Array.from(crypto.getRandomValues(new Uint8Array(13)), (byte) => byte % 10).join('');
}
