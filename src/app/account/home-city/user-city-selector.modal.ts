/*
 * Shows the home cities, marks the current one and saves the user's choice. A tap only moves the
 * mark; nothing is sent until the user saves. The modal closes with the city once saving has
 * succeeded, and stays open after a failure so that the user can try again.
 */
import { Component, DestroyRef, ElementRef, inject, input, linkedSignal } from '@angular/core';
import { isFailure } from 'app/api/error-type';
import { UserService } from 'app/auth/user.service';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { injectSending } from 'app/shared/sending';
import { SharedModule } from 'app/shared/shared.module';
import { whenVisible } from 'app/shared/visibility';
import { firstValueFrom } from 'rxjs';
import { cityPicture, homeCities } from './home-cities';

/** Lets the user choose a home city, and saves it in their record. The modal's result is the chosen city. */
@Component({
  selector: 'user-city-selector',
  imports: [SharedModule, ModalHeader],
  templateUrl: './user-city-selector.modal.html',
  styleUrl: './user-city-selector.modal.scss',
})
export class UserCitySelectorComponent {
  /**
   * Exists for the type checker alone: "declare" creates no property at run time.
   */
  declare readonly answer: string;

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly feedback = inject(FeedbackService);
  private readonly sending = injectSending();
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);

  readonly selected = input<string | null>();

  /**
   * Starts with the given city and can be changed by a tap. A new value of the input would replace
   * the user's mark.
   */
  protected readonly marked = linkedSignal(() => this.selected());
  protected readonly loading = this.sending.isSending;
  protected readonly cities = homeCities;
  protected readonly cityPicture = cityPicture;

  constructor() {
    // Scrolls to the selected city, which may be far down the list.
    const stopWaiting = whenVisible(this.element, () =>
      this.element.querySelector('[aria-pressed=true]')?.scrollIntoView({ block: 'center' }),
    );
    // Ends the wait if the modal is destroyed before it becomes visible.
    inject(DestroyRef).onDestroy(stopWaiting);
  }

  protected selectCity(city: string): void {
    this.marked.set(city);
  }

  protected async save(): Promise<void> {
    // Read once, so that the saved city and the modal's result are the same even if the mark moves
    // during the request.
    const city = this.marked();
    if (await this.sending.send(() => this.saveCity(city))) await this.sending.close(city);
  }

  private async saveCity(city?: string | null): Promise<boolean> {
    // Counts as success without a request if no city is marked or the record already contains it,
    // so the modal simply closes.
    if (!city || city === this.store.getObject('currentUser')?.city) return true;
    const id = await firstValueFrom(this.users.updateUserInDb$({ city }));
    // Both an empty result and a failure value count as not saved.
    if (id && !isFailure(id)) return true;
    void this.feedback.showToast(translate('TOAST.ERRORS.saveProfile'), { duration: 3000 });
    return false;
  }
}
