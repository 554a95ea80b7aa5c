import { Component, ElementRef, computed, inject, signal } from '@angular/core';
import { isFailure } from 'app/api/error-type';
import type { User } from 'app/api/models/user';
import { readIdentity } from 'app/api/session';
import { contactProblems, isEmail } from 'app/auth/contact-patterns';
import { countryOf } from 'app/auth/country-codes/phone-number';
import { TypedPhoneNumber } from 'app/auth/country-codes/typed-phone-number';
import { genders } from 'app/auth/genders';
import { UserService } from 'app/auth/user.service';
import { hideKeyboard } from 'app/core/device/keyboard';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { dayjs } from 'app/core/utils/helpers/dates';
import { DatePicker } from 'app/shared/date-picker/date-picker.component';
import { injectSending } from 'app/shared/sending';
import { SharedModule } from 'app/shared/shared.module';
import { injectUnsent } from 'app/shared/unsent';
import { firstValueFrom } from 'rxjs';
import { EditProfileService } from './edit-profile.service';
import { injectHandleTest } from './handle-test';
import { type ProfileForm, editedForm, formOf, handleOf, hasNewNumber, realEdits, recordChanges } from './profile-form';
import { signInName } from './sign-in-name';

/** Lets the user edit their profile. */
@Component({
  selector: 'edit-profile',
  imports: [SharedModule, DatePicker],
  templateUrl: './edit-profile.modal.html',
  styleUrls: ['../../shared/field.scss', './edit-profile.modal.scss'],
})
export class EditProfileComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly feedback = inject(FeedbackService);
  private readonly profile = inject(EditProfileService);
  private readonly sending = injectSending();
  private readonly users = inject(UserService);

  private readonly identity = readIdentity();
  private readonly record = slot(inject(StoreService).object$('currentUser'));
  protected readonly userData = computed(() => this.record() ?? {});
  /**
   * The user's unsaved edits, which a reload of the record doesn't overwrite. The device keeps them for a day, unless
   * the user saves or cancels first.
   */
  private readonly edits = injectUnsent().of<Partial<ProfileForm>>('profile', {}, 1);
  protected readonly form = computed(() => editedForm(this.edits(), this.userData()));
  private readonly changes = computed(() => recordChanges(this.form(), this.userData()));
  private readonly number = new TypedPhoneNumber(
    computed(() => this.form().phone),
    computed(() => this.form().country),
  );
  protected readonly country = this.number.country;

  protected readonly names = [
    { name: 'firstName', autocomplete: 'given-name' },
    { name: 'lastName', autocomplete: 'family-name' },
  ] as const;
  protected readonly genders = genders;
  protected readonly minDate = dayjs().subtract(18, 'years').format('YYYY-MM-DD');
  protected readonly isPickingDate = signal(false);

  /** The error messages of the fields. */
  protected readonly problems = signal<{ email?: string; phone?: string }>({});
  private readonly newHandle = computed(() => this.changes().social?.instagram ?? '');
  private readonly handleTest = injectHandleTest(this.newHandle);
  protected readonly savingSocial = this.handleTest.isTesting;
  protected readonly instaTaken = this.handleTest.isTaken;

  protected readonly isSaving = this.sending.isSending;
  protected readonly uploading = this.profile.isUploading;
  private isChoosingPhoto = false;
  /**
   * Whether the user has changed their photo or city. Both changes are already saved, but they enable the "Done"
   * button, too.
   */
  private readonly hasSaved = signal(false);

  private readonly dirty = computed(
    () => this.hasSaved() || hasNewNumber(this.form(), this.userData()) || Object.keys(this.changes()).length > 0,
  );
  protected readonly canSave = computed(() => {
    const isBusy = this.isSaving() || this.uploading() || this.savingSocial();
    const isWrong = !!this.problems().email || !!this.problems().phone || this.instaTaken();
    return this.dirty() && !isBusy && !isWrong;
  });

  protected change(field: Exclude<keyof ProfileForm, 'phone' | 'country'>, text: string | null | undefined): void {
    this.edit({ [field]: text ?? '' });
    this.showProblems({ [field]: undefined });
  }

  protected signInHint(field: 'email' | 'phone'): string {
    const name = this.identity && signInName(this.identity, field);
    return name ? translate('CREATE_USER.form.signInName', { name }) : '';
  }

  /**
   * Moves the focus to the next text field when the user taps "next" on the keyboard. After the last field, closes
   * the keyboard.
   */
  protected goOn({ target }: Event): void {
    const texts = [...this.element.querySelectorAll<HTMLElement>('ion-input input:not([readonly]), textarea')];
    const next = texts[texts.indexOf(target as HTMLElement) + 1];
    if (next) next.focus();
    else void hideKeyboard();
  }

  protected tidyHandle(): void {
    const { instagram } = this.edits();
    if (instagram) this.change('instagram', handleOf(instagram));
  }

  protected checkEmail(): void {
    const { email } = this.changes();
    this.showProblems({ email: email && !isEmail(email) ? contactProblems.email : undefined });
  }

  /** Changes the phone number. If it begins with a country's dial code, selects that country. */
  protected changePhone(phone: string, country = countryOf(phone, this.form().country)): void {
    this.edit({ phone, country });
    this.showProblems({ phone: undefined });
  }

  protected async checkPhone(): Promise<void> {
    const { phone, country } = formOf(this.userData());
    if (!this.form().phone.trim() && phone) this.changePhone(phone, country);
    // Ignore a failure: the code that checks the number may not load offline. Saving checks the number again.
    else await this.readNewNumber().catch(() => undefined);
  }

  protected async openCountryCodeModal(): Promise<void> {
    const country = await this.feedback.openModal('country-code-modal');
    if (!country) return;
    this.changePhone(this.form().phone, country);
    this.number.choose(country);
  }

  protected async openCitySelectModal(): Promise<void> {
    const selected = this.userData().city;
    const city = await this.feedback.openModal('user-city-selector', { selected }, 'large-overlay-modal');
    if (city) this.hasSaved.set(true);
  }

  protected async openPhotoPicker(): Promise<void> {
    if (this.isChoosingPhoto || this.uploading()) return;
    this.isChoosingPhoto = true;
    const photo = await this.profile.openLibrary();
    this.isChoosingPhoto = false;
    if (photo && (await this.profile.uploadImage(photo))) this.hasSaved.set(true);
  }

  protected async onSubmit(): Promise<void> {
    this.checkEmail();
    if (!this.canSave()) return;
    void hideKeyboard();
    if (!(await this.sending.send(() => this.save()))) return;
    void this.feedback.showToast(translate('PROFILE.EDIT.saved'), { duration: 2000 });
    await this.close();
  }

  protected async close(): Promise<void> {
    await this.sending.close();
    this.edits.set({});
  }

  /** Saves the changes. Resolves to false if that fails or the phone number is invalid, and shows the reason. */
  private async save(): Promise<boolean> {
    const user = this.userData();
    const changes = { ...this.changes() };
    const phone = await this.readNewNumber().catch((error: unknown) => this.feedback.showNotLoaded(error));
    if (phone) changes.phone = phone;
    else if (hasNewNumber(this.form(), user)) return false;
    const handle = this.newHandle();
    if (handle && handle !== user.username && (await this.profile.isUsernameFree(handle))) changes.username = handle;
    if (!Object.keys(changes).length) return true;

    const answer = await firstValueFrom(this.users.updateUserInDb$(changes));
    if ((answer && !isFailure(answer)) || (await this.isSaved(changes))) return true;
    void this.feedback.showToast(translate('TOAST.ERRORS.saveProfile'), { duration: 3000 });
    return false;
  }

  /** Whether the record contains the changes although the request failed: only the response may have been lost. */
  private async isSaved({ phone }: Partial<User>): Promise<boolean> {
    await this.users.readChanges();
    return !Object.keys(this.changes()).length && (!phone || phone === this.userData().phone);
  }

  /**
   * The new phone number with its dial code. Null if the number hasn't changed or is invalid. For an invalid number, an
   * error message appears below the field.
   */
  private async readNewNumber(): Promise<string | null> {
    const { phone, country } = this.form();
    if (!hasNewNumber(this.form(), this.userData())) return null;
    const number = await this.number.full();
    const isCurrent = phone === this.form().phone && country === this.form().country;
    if (!number && isCurrent) this.showProblems({ phone: contactProblems.phone });
    return number;
  }

  private edit(changes: Partial<ProfileForm>): void {
    this.edits.update((before) => realEdits({ ...before, ...changes }, this.userData()));
  }

  private showProblems(problems: { email?: string; phone?: string }): void {
    this.problems.update((before) => ({ ...before, ...problems }));
  }
}
