import { Component, ElementRef, computed, inject, signal } from '@angular/core';
import { isFailure } from 'app/api/error-type';
import type { User } from 'app/api/models/user';
import { readIdentity } from 'app/api/session';
import { contactProblems, isEmail } from 'app/auth/contact-patterns';
import { countryOf, fullNumber } from 'app/auth/country-codes/phone-number';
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

/** Lets the user change what the app knows of them. */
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
  /** What the user has typed stays when the record changes meanwhile, and for a day until it is saved or given up. */
  private readonly edits = injectUnsent().of<Partial<ProfileForm>>('profile', {}, 1);
  protected readonly form = computed(() => editedForm(this.edits(), this.userData()));
  private readonly changes = computed(() => recordChanges(this.form(), this.userData()));

  protected readonly names = [
    { name: 'firstName', autocomplete: 'given-name' },
    { name: 'lastName', autocomplete: 'family-name' },
  ] as const;
  protected readonly genders = genders;
  protected readonly minDate = dayjs().subtract(18, 'years').format('YYYY-MM-DD');
  protected readonly isPickingDate = signal(false);

  /** What is wrong with a field. */
  protected readonly problems = signal<{ email?: string; phone?: string }>({});
  private readonly newHandle = computed(() => this.changes().social?.instagram ?? '');
  private readonly handleTest = injectHandleTest(this.newHandle);
  protected readonly savingSocial = this.handleTest.isTesting;
  protected readonly instaTaken = this.handleTest.isTaken;

  protected readonly isSaving = this.sending.isSending;
  protected readonly uploading = this.profile.isUploading;
  private isChoosingPhoto = false;
  /** Photo and city are saved as soon as they are chosen. */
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

  /** The keyboard's "next" leads to the next field that can be typed in; after the last one the keyboard closes. */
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

  /** A number that comes with its country's dial code chooses the country. */
  protected changePhone(phone: string, country = countryOf(phone, this.form().country)): void {
    this.edit({ phone, country });
    this.showProblems({ phone: undefined });
  }

  protected async checkPhone(): Promise<void> {
    const { phone, country } = formOf(this.userData());
    if (!this.form().phone.trim() && phone) this.changePhone(phone, country);
    // Without a connection the number may not be checked yet. Saving checks it again.
    else await this.readNewNumber().catch(() => undefined);
  }

  protected async openCountryCodeModal(): Promise<void> {
    const country = await this.feedback.openModal('country-code-modal');
    if (country) this.changePhone(this.form().phone, country);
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

  /** False when the user has been told what is in the way. */
  private async save(): Promise<boolean> {
    const user = this.userData();
    const changes = { ...this.changes() };
    const phone = await this.readNewNumber().catch(() => this.feedback.showNotLoaded());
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

  /** Perhaps only the answer got lost. */
  private async isSaved({ phone }: Partial<User>): Promise<boolean> {
    await this.users.readChanges();
    return !Object.keys(this.changes()).length && (!phone || phone === this.userData().phone);
  }

  /** Null without a new number, or when it can't be a phone number, which the user then reads below the field. */
  private async readNewNumber(): Promise<string | null> {
    const { phone, country } = this.form();
    if (!hasNewNumber(this.form(), this.userData())) return null;
    const number = await fullNumber(phone, country);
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
