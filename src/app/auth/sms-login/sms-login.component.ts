import { Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { outputFromObservable, toObservable } from '@angular/core/rxjs-interop';
import { withTimeout } from 'app/api/reach';
import { preferences } from 'app/core/device/preferences';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PhoneService } from 'app/core/utils/phone.service';
import { SharedModule } from 'app/shared/shared.module';
import { AuthService } from '../auth.service';
import { contactProblems } from '../contact-patterns';
import { COUNTRY_CODES, type CountryCode, defaultCountry } from '../country-codes/country-codes';
import { countryOf, readableNumber } from '../country-codes/phone-number';
import { TypedPhoneNumber } from '../country-codes/typed-phone-number';
import { failureName, unanswered } from '../sign-in/failure-texts';
import { SignInService } from '../sign-in/sign-in.service';
import { ZelkConfirmationCodeInputComponent } from './confirmation-code-input.component';

/**
 * The phone number of the last sign-in. All fields are missing after a sign-in by e-mail, which saves its address under
 * the same key.
 */
interface LoginInfo {
  phone?: string;
  /** The country's two-letter code: "GB". */
  code?: string;
  /** Whether the app took this country for this number only, in place of the selected one. */
  isOnlyForThis?: boolean;
}
const loginInfo = 'zelk-login-info';

/** Signs the user in with a code that is sent to the phone. A new number gets an account automatically. */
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
  private readonly selectedCountry = signal(defaultCountry);
  private readonly number = new TypedPhoneNumber(this.phone, this.selectedCountry);
  protected readonly country = this.number.country;
  protected readonly isValid = computed(() => /^\P{L}*\d\P{L}*$/u.test(this.phone()));
  /** Whether the user has submitted something that can't be a phone number. */
  protected readonly isRefused = signal(false);
  /** The phone number to which the code was sent; null if no code was sent yet. */
  protected readonly sentTo = signal<string | null>(null);
  protected readonly problems = contactProblems;
  protected readonly loading = signal(false);

  readonly onShowingConfirmationCode = outputFromObservable(toObservable(computed(() => !!this.sentTo())));

  constructor() {
    void this.fillIn();
  }

  protected onPhoneChange(text: string): void {
    this.phone.set(text);
    this.selectedCountry.update((selected) => countryOf(text, selected));
    this.isRefused.set(false);
  }

  protected async openCountryCodeModal(): Promise<void> {
    if (this.loading()) return;
    const country = await this.feedback.openModal('country-code-modal');
    if (!country) return;
    this.selectedCountry.set(country);
    this.number.choose(country);
  }

  protected async onSubmit(): Promise<void> {
    if (this.loading()) return;
    this.loading.set(true);
    try {
      const number = this.isValid() ? await withTimeout(() => this.number.full()) : null;
      this.isRefused.set(!number);
      if (number) await this.requestCode(number, this.country());
    } catch (error) {
      this.logger.error(error, 'onSubmit - Sms Login');
      this.showFailure(failureName(error));
    } finally {
      this.loading.set(false);
    }
  }

  protected async submitCode(code: string): Promise<void> {
    if (this.loading()) return;
    this.loading.set(true);
    try {
      if (await this.signIn.sendLoginConfirmCode(code)) await this.auth.init();
    } finally {
      // After a sign-in the spinner stays, since the app leaves this page.
      this.loading.set(!!this.auth.isAuthed);
    }
  }

  protected hideConfirmCodeForm(): void {
    this.sentTo.set(null);
  }

  private async requestCode(number: string, country: CountryCode): Promise<void> {
    // Some countries have several dial codes, and the form shows only one. If the number has another dial code, leave
    // it as typed.
    const phone = number.startsWith(country.dial_code) ? number.slice(country.dial_code.length) : this.phone();
    this.phone.set(phone);
    this.country.set(country);
    void this.device.hideKeyboard();
    const failure = await withTimeout(async () => {
      // Create an account in case the number is new. For most numbers this fails, since they have an account: ignore
      // the failure. Any other problem also makes the next request fail.
      await this.signIn.signUp(number, throwAwayPassword(), 'phone_number');
      // If the user has left the page, request no code: they may have signed in another way, and the request would end
      // that session.
      return this.destroyRef.destroyed ? undefined : this.signIn.login(number, undefined, true);
    });
    if (this.destroyRef.destroyed) return;
    if (failure) return this.showFailure(failure);
    const isOnlyForThis = country !== this.selectedCountry();
    void preferences.setJson(loginInfo, { phone, code: country.code, isOnlyForThis } satisfies LoginInfo);
    this.sentTo.set(await readableNumber(number));
  }

  private showFailure(failure: string): void {
    if (this.destroyRef.destroyed) return;
    const { message, ...options } =
      failure === unanswered
        ? { message: this.signIn.mapErrorMessage(failure), duration: 5000, about: 'connection' }
        : { message: translate('LOGIN.ERROR.failed'), duration: 3000 };
    void this.feedback.showToast(message, { ...options, position: 'top' });
  }

  private async fillIn(): Promise<void> {
    const { phone, code, isOnlyForThis } = (await preferences.getJson<LoginInfo>(loginInfo)) ?? {};
    if (!phone || this.phone()) return;
    this.phone.set(phone);
    const country = COUNTRY_CODES.find((row) => row.code === code) ?? defaultCountry;
    if (!isOnlyForThis) this.selectedCountry.set(country);
    this.country.set(country);
  }
}

/** A random password. Every account needs a password, even if its user only signs in with codes. */
function throwAwayPassword(): string {
  return Array.from(crypto.getRandomValues(new Uint8Array(13)), (byte) => byte % 10).join('');
}
