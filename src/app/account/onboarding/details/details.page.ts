/*
 * Collects the name, e-mail address and phone number, starting from what the sign-in provider's
 * profile already supplies. An ordinary address from the profile is taken over and its input
 * hidden, while a relay address waits for the remote configuration. Enter leads through the inputs
 * and, after the last one, to completeProcess, which refuses the first field that fails and
 * otherwise hands all answers to the onboarding service. The signals in userForm are the one
 * source for the values, including that of a hidden input.
 */
import { Component, ElementRef, computed, inject, signal, viewChildren } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { isFailure } from 'app/api/error-type';
import { contactProblems, isEmail, isPhoneNumber, isRelayAddress } from 'app/auth/contact-patterns';
import { defaultCountry } from 'app/auth/country-codes/country-codes';
import { findCountryCode } from 'app/auth/country-codes/phone-number';
import { TypedPhoneNumber } from 'app/auth/country-codes/typed-phone-number';
import { ConfigService } from 'app/core/config/config.service';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { OnboardingService } from '../onboarding.service';
import { StepComponent } from '../step.component';

type Field = 'firstName' | 'lastName' | 'email' | 'phone';

const names = [
  { name: 'firstName', autocomplete: 'given-name', mark: '*' },
  { name: 'lastName', autocomplete: 'family-name', mark: '*' },
] as const;
const emailField = { name: 'email', autocomplete: 'email', mark: '' } as const;

/** Asks for the user's name and contact details, and creates the user's record. */
@TrackViewEnter('CreateUserConfirmationPage')
@Component({
  selector: 'confirmation',
  imports: [SharedModule, StepComponent],
  templateUrl: './details.page.html',
  styleUrl: './details.page.scss',
})
export class CreateUserConfirmationPage {
  private readonly onboarding = inject(OnboardingService);
  private readonly store = inject(StoreService);
  private readonly config = inject(ConfigService);
  private readonly feedback = inject(FeedbackService);
  /**
   * Reads the host elements instead of the IonInput components, because the code needs their
   * `name` and `setFocus`. An input is found by its name, which must therefore equal its Field.
   */
  private readonly inputElements = viewChildren<IonInput, ElementRef<HTMLIonInputElement>>(IonInput, {
    read: ElementRef,
  });
  private readonly inputs = computed(() => this.inputElements().map(({ nativeElement }) => nativeElement));
  private readonly profile = this.store.getObject('socialData');

  protected readonly userForm = {
    firstName: signal(this.profile?.firstName ?? ''),
    lastName: signal(this.profile?.lastName ?? ''),
    email: signal(''),
    phone: signal(''),
  };
  /**
   * If present, this number is used as it is, and completeProcess does not read the typed one.
   */
  protected readonly importedPhone = this.profile?.phone;
  protected readonly showEmailInput = signal(true);
  protected readonly fields = computed(() => (this.showEmailInput() ? [...names, emailField] : names));
  private readonly selectedCode = signal(defaultCountry);
  /**
   * Shares the signals of the typed text and the selected country with the page. Class fields are
   * initialized in order, so this one must stay below both.
   */
  private readonly number = new TypedPhoneNumber(this.userForm.phone, this.selectedCode);
  protected readonly code = this.number.country;
  protected readonly errorInput = signal<Field | null>(null);
  protected readonly formMessage = signal<string | null>(null);
  protected readonly isBusy = signal(false);

  constructor() {
    const email = this.profile?.email;
    if (email && isRelayAddress(email)) void this.useRelayAddress(email);
    else if (email) {
      this.userForm.email.set(email);
      this.showEmailInput.set(false);
    }
  }

  protected ionViewDidEnter(): void {
    if (!this.userForm.firstName()) void this.inputs()[0].setFocus();
  }

  /**
   * Only the e-mail address is checked on the way; completeProcess checks the names later. From
   * index 0 the focus goes to index 1, and after the last input there is no next one, so the form
   * is submitted.
   */
  protected async nextField(field: Field): Promise<void> {
    this.errorInput.set(null);
    this.formMessage.set(null);
    if (field === 'email' && !isEmail(this.value('email'))) return this.refuse('email', contactProblems.email);
    const inputs = this.inputs();
    const next = inputs[inputs.findIndex(({ name }) => name === field) + 1];
    return next ? next.setFocus() : this.completeProcess();
  }

  protected async openCountryCodeModal(): Promise<void> {
    const code = await this.feedback.openModal('country-code-modal');
    if (!code) return;
    this.formMessage.set(null);
    this.selectedCode.set(code);
    this.number.choose(code);
  }

  /** Updates the phone number. If it includes a country's dial code, selects that country. */
  protected onPhoneChange(text: string): void {
    this.userForm.phone.set(text);
    this.errorInput.set(isPhoneNumber(text) ? null : 'phone');
    const code = isPhoneNumber(text) && findCountryCode(text);
    if (code) this.selectedCode.set(code);
  }

  protected async completeProcess(): Promise<void> {
    this.errorInput.set(null);
    this.formMessage.set(null);
    // The names on the left must keep the order of the array on the right.
    const [firstName, lastName, email, typed] = (['firstName', 'lastName', 'email', 'phone'] as const).map(this.value);
    if (!firstName) return this.refuse('firstName');
    if (!lastName) return this.refuse('lastName');
    // The phone number is optional until a country is chosen. After that, an empty number is
    // refused with a message of its own.
    if (this.number.isCountryChosen && !typed) return this.refuse('phone', translate('CREATE_USER.form.phoneMissing'));
    if (!email) return this.refuse('email');
    if (this.showEmailInput() && !isEmail(email)) return this.refuse('email', contactProblems.email);
    // Kept as a function, so that the number is read only if there is no imported one and the user
    // has typed something.
    const readPhone = () => this.number.full().catch((error: unknown) => this.feedback.showNotLoaded(error));
    const phone = this.importedPhone ?? (typed && (await readPhone()));
    // Three outcomes have to be told apart. Undefined means that reading failed and the user has
    // been told, null that the number is not valid, and an empty text that none was given, which
    // is accepted.
    if (phone === undefined) return;
    if (phone === null) return this.refuse('phone', contactProblems.phone);
    // Checked only after the wait for the phone number. No await lies between this line and the
    // next, so of two overlapping calls just one can go on to finish.
    if (this.isBusy()) return;
    this.isBusy.set(true);
    // Birthday and gender come only from the user's own answers, not from the sign-in provider's profile.
    const answers = { dob: null, gender: null, ...this.store.getObject('sign-up-data') };
    const finished = this.onboarding.finish({ ...answers, firstName, lastName, email, phone });
    // Ends the busy state after a failure too, so that the user can try again.
    await finished.finally(() => this.isBusy.set(false));
  }

  /**
   * An arrow function in a field, because completeProcess passes it to map without its object.
   * Trimming makes a name of nothing but spaces count as missing.
   */
  private readonly value = (field: Field) => this.userForm[field]().trim();

  private async refuse(field: Field, message: string | null = null): Promise<void> {
    this.formMessage.set(message);
    // Focus the field with the error, so that a screen reader reads it out. Set the error mark afterwards, because
    // focusing the field clears it.
    await this.inputs()
      .find(({ name }) => name === field)
      ?.setFocus();
    this.errorInput.set(field);
  }

  /**
   * Handles a relay address, which hides the user's real e-mail address. Fills it in if the app's remote configuration
   * accepts relay addresses, and drops it otherwise.
   */
  private async useRelayAddress(address: string): Promise<void> {
    const setting = await this.config.getConfig('allowAppleIdEmail');
    // The configuration may arrive after the user has begun to type, so a typed address wins over
    // the relay address. A failed or missing setting counts as a refusal.
    if (!isFailure(setting) && setting?.token === 'true') this.userForm.email.update((typed) => typed || address);
    else this.store.updateObject('socialData', { email: null });
  }
}
