import { Component, inject, signal } from '@angular/core';
import { calendar } from 'app/core/device/calendar';
import { isNative } from 'app/core/device/platform';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ModalHeader } from '../modal-header/modal-header.component';
import { SharedModule } from '../shared.module';

/** Asks once whether the app may add entries to the phone's calendar; the store keeps the answer. */
@Component({
  selector: 'calendar-modal',
  imports: [SharedModule, ModalHeader],
  templateUrl: './calendar.modal.html',
  styleUrl: './calendar.modal.scss',
})
export class CalendarModal {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly logger = inject(LoggerService);

  protected readonly working = signal(false);

  protected allow(): void {
    this.working.set(true);
    if (isNative) setTimeout(() => this.createCalendarAndAllow(), 250);
    else this.answer(true);
  }

  protected answer(allowed: boolean): void {
    this.working.set(true);
    this.store.setKey('zelk-calendar', allowed, true);
    void this.feedback.closeModal();
  }

  private createCalendarAndAllow(): void {
    calendar.create('zelk').catch((error: unknown) => this.logger.error(error, 'allow - Calendar Modal'));
    this.answer(true);
  }
}
