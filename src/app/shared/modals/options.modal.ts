import { Component, DestroyRef, computed, inject, input, signal } from '@angular/core';
import { pathOnView } from 'app/core/kept-link';
import { CalendarService } from 'app/core/utils/calendar.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { nameOf } from 'app/core/utils/helpers/venue-or-promoter';
import type { SharedItem } from 'app/core/utils/share-link';
import { ShareService } from 'app/core/utils/share.service';
import { ModalHeader } from '../modal-header/modal-header.component';
import { SharedModule } from '../shared.module';
import { SignInFirstService } from '../sign-in-first.service';
import { type OptionsParent, type OptionsType, whatToShare } from './what-to-share';

/**
 * An event with the start and end of its calendar entry. Both are missing if the event is over: then the modal
 * doesn't offer to add it to the calendar.
 */
type EventWithDate = SharedItem & { startDate?: string | null; endDate?: string | null };

/**
 * The options for a venue, a promoter or an event. Two of them are left to the caller: the modal closes with
 * "OPEN_USER_LIST_MODAL" if the user wants to save the venue to a list, and with "ADD_REVIEW" to write a review.
 */
@Component({
  selector: 'options-modal',
  imports: [SharedModule, ModalHeader],
  templateUrl: './options.modal.html',
  styleUrl: './options.modal.scss',
})
export class OptionsModalComponent {
  declare readonly answer: 'OPEN_USER_LIST_MODAL' | 'ADD_REVIEW';

  private readonly destroyRef = inject(DestroyRef);
  private readonly signInFirst = inject(SignInFirstService);
  protected readonly feedback = inject(FeedbackService);
  private readonly sharing = inject(ShareService);
  private readonly calendar = inject(CalendarService);

  readonly type = input.required<OptionsType>();
  /** The venue or promoter to share or, if `item` is set, the venue or promoter of that event. */
  readonly parent = input<OptionsParent | null>();
  readonly item = input<EventWithDate | null>();

  protected readonly parentName = computed(() => nameOf(this.parent()));
  protected readonly busy = signal(false);

  protected async addToCalendar({ title, startDate, endDate }: EventWithDate): Promise<void> {
    if (this.busy()) return;
    const end = endDate ? new Date(endDate) : null;
    this.busy.set(true);
    try {
      await this.calendar.addToCalendar(
        title || this.parentName(),
        this.parent()?.title ?? '',
        new Date(startDate!),
        end,
        { silent: true, toast: true },
      );
    } finally {
      this.busy.set(false);
    }
    // If the user has already closed this modal, `closeModal` would close another modal.
    if (!this.destroyRef.destroyed) await this.feedback.closeModal();
  }

  protected async share(): Promise<void> {
    if (!(await this.feedback.closeModal())) return;
    const { subject, name, link, countedAs } = whatToShare(this.type(), this.parent(), this.item());
    if (!subject) return;
    await this.sharing.shareItem(link, subject, countedAs, 'withFriends', name);
  }

  protected async report(): Promise<void> {
    if (!(await this.feedback.closeModal()) || !(await this.signInFirst.ask(undefined, pathOnView()))) return;
    const data = this.parent() ?? this.item() ?? {};
    await this.feedback.openModal('report-modal', { data, type: this.type() }, 'auto-height ios-slide-modal');
  }
}
