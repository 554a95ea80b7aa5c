/*
 * Collects a first and last name for the current user and sends them to the user service. The user
 * is read from the store once, and the two name signals hold what is typed until `save` trims and
 * sends it. A successful answer closes the modal, while a failure leaves it open with the input
 * intact. However the modal ends, its destruction sets the preference that `NameQuestionService`
 * looks up before it opens the modal.
 */
import { Component, type OnDestroy, computed, inject, signal, viewChildren } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { ErrorType, isFailure } from 'app/api/error-type';
import type { User } from 'app/api/models/user';
import { withTimeout } from 'app/api/reach';
import { UserService } from 'app/auth/user.service';
import { preferences } from 'app/core/device/preferences';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { injectSending } from 'app/shared/sending';
import { SharedModule } from 'app/shared/shared.module';
import { firstValueFrom } from 'rxjs';
import { bookingTimeout } from '../booking-timeout';

/**
 * The key under which the device's preferences record that this user was asked for a name. Each user is asked only once
 * per device.
 */
export const nameAsked = ({ id }: User) => `zelk-name-asked ${id}`;

/** Asks for the user's name, and saves it in the user's record. */
@Component({
  selector: 'name-modal',
  imports: [SharedModule],
  templateUrl: './name.modal.html',
  styleUrls: ['../../shared/field.scss', './name.modal.scss'],
})
export class NameModal implements OnDestroy {
  private readonly feedback = inject(FeedbackService);
  private readonly users = inject(UserService);
  protected readonly sending = injectSending();
  private readonly fields = viewChildren(IonInput);
  /**
   * The store must hold a user before this modal opens: the last name below and the key in
   * `ngOnDestroy` are both read from it.
   */
  private readonly user = inject(StoreService).getObject('currentUser')!;

  protected readonly firstName = signal('');
  protected readonly lastName = signal(this.user.lastName ?? '');
  /**
   * A first name of spaces only trims to "" and can't be saved. While a request is running this is
   * false too, so a second tap sends nothing.
   */
  protected readonly canSave = computed(() => !!this.firstName().trim() && !this.sending.isSending());

  /**
   * Waits for the end of the opening transition, when the inputs are on the page and can take the
   * focus.
   */
  protected ionViewDidEnter(): void {
    void this.fields()[0].setFocus();
  }

  /**
   * Runs after saving and after skipping alike, so a user who gives no name isn't asked again on
   * this device.
   */
  ngOnDestroy(): void {
    void preferences.set(nameAsked(this.user), 'true');
  }

  protected goOn(event: Event): void {
    event.preventDefault();
    void this.fields()[1].setFocus();
  }

  protected async save(): Promise<void> {
    if (!this.canSave()) return;
    // An empty last name is sent as null: "Ann " and " " become "Ann" and null.
    const name = { firstName: this.firstName().trim(), lastName: this.lastName().trim() || null };
    // A function, not a promise: the request starts only when it is called, since `firstValueFrom`
    // subscribes at once.
    const save = () => firstValueFrom(this.users.updateUserInDb$(name));
    // A rejected request becomes an ordinary failure value here, so that the check below handles
    // it like a failure that the server reports.
    const answer = await this.sending.send(() => withTimeout(save, bookingTimeout).catch(() => ErrorType.NETWORK));
    if (answer && !isFailure(answer)) await this.sending.close();
    else void this.feedback.showToast(translate('TOAST.ERRORS.saveProfile'), { duration: 3000, position: 'top' });
  }
}
