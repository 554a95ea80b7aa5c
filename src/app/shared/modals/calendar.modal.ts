import { Component, inject, signal } from '@angular/core';
import { calendar } from 'app/core/device/calendar';
import { preferences } from 'app/core/device/preferences';
import { LoggerService } from 'app/core/logging/logger.service';
import { PermissionsService } from 'app/core/permissions/permissions.service';
import { StoreService } from 'app/core/store/store.service';
import { askedForCalendar } from 'app/core/utils/calendar.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ModalHeader } from '../modal-header/modal-header.component';
import { SharedModule } from '../shared.module';

/** Asks the user once whether the app may add entries to the phone's calendar, and saves the answer in the store. */
@Component({
  selector: 'calendar-modal',
  imports: [SharedModule, ModalHeader],
  templateUrl: './calendar.modal.html',
  styleUrl: './calendar.modal.scss',
})
export class CalendarModal {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly permissions = inject(PermissionsService);
  private readonly logger = inject(LoggerService);

  protected readonly working = signal(false);

  constructor() {
    void preferences.set(askedForCalendar, 'true');
  }

  /** Saves the user's consent even if the phone refuses: the user may still allow access in the phone's settings. */
  protected async allow(): Promise<void> {
    this.working.set(true);
    const isAllowed = await this.permissions.askForCalendar().catch(this.logFailure);
    if (isAllowed) calendar.create('zelk').catch(this.logFailure);
    this.answer(true);
  }

  protected answer(allowed: boolean): void {
    this.working.set(true);
    this.store.setKey('zelk-calendar', allowed, true);
    void this.feedback.closeModal();
  }

  private readonly logFailure = (error: unknown) => this.logger.error(error, 'allow - Calendar Modal');
}
