import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { EntryKey } from '../device/calendar';
import { preferences } from '../device/preferences';
import { inCallOrder } from '../in-call-order';
import { translate } from '../language/texts';
import { LoggerService } from '../logging/logger.service';
import { PermissionsService } from '../permissions/permissions.service';
import { StoreService } from '../store/store.service';
import { calendarEntry } from './calendar-entry';
import { FeedbackService } from './feedback.service';

interface EntryOptions {
  /** Saves the entry directly. Otherwise the phone opens the entry, and the user saves it. */
  silent?: boolean;
  /** Asks the user to confirm the entry. */
  ask?: boolean;
  /** Shows the result in a toast. Without `silent`, this toast always appears. */
  toast?: boolean;
}

/** Key of the preference that is set once the user has been asked whether the app may add entries. */
export const askedForCalendar = 'asked-for-calendar';

/** Adds entries to the phone's calendar, and removes those for events. */
@Injectable({ providedIn: 'root' })
export class CalendarService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly permissions = inject(PermissionsService);
  private readonly logger = inject(LoggerService);

  private readonly inTurn = inCallOrder();

  /**
   * Adds an entry, and returns whether that worked. If the user hasn't allowed the app to add entries yet, asks for
   * this permission first.
   */
  async addToCalendar(
    title: string,
    location: string,
    start: Date,
    end: Date | null | undefined,
    { silent, ask, toast }: EntryOptions = {},
  ): Promise<boolean> {
    const isTold = !silent || toast;
    if (!(await this.isAllowed())) {
      await (isTold ? this.ask() : this.inTurn(() => this.askOnce()));
      if (!(await this.isAllowed())) return false;
    }
    if (ask && !(await this.confirm())) return false;

    if (!silent) await this.feedback.showLoading(translate('CALENDAR.adding'));
    try {
      const { calendar } = await import('../device/calendar');
      const entry = calendarEntry(title, location, start, end);
      if (silent) await calendar.write(entry);
      else if (!(await calendar.propose(entry))) return false;
      if (isTold) await this.showMessage('EVENTS.calendarSuccess', 2000, 'CALENDAR.added');
      return true;
    } catch (error) {
      this.logger.error(error, 'addToCalendar - Utils Service');
      if (isTold) await this.showMessage('EVENTS.calendarError', 3000, 'CALENDAR.title');
      return false;
    } finally {
      if (!silent) await this.feedback.hideLoading();
    }
  }

  /**
   * Removes the app's entries for an event, without any question or message. If the app may not read the calendar, the
   * entries stay.
   */
  async removeFromCalendar(keys: EntryKey[]): Promise<void> {
    try {
      const { calendar } = await import('../device/calendar');
      for (const key of keys) await calendar.remove(key);
    } catch (error) {
      this.logger.error(error, 'removeFromCalendar - Calendar Service');
    }
  }

  /** Whether the user has allowed the app to add entries, and hasn't refused it access to the phone's calendar. */
  async isAllowed(): Promise<boolean> {
    if (!(await firstValueFrom(this.store.getDataFromLocalDb('key-zelk-calendar', 'key')))) return false;
    const permission = await this.permissions.checkPermissions('calendar');
    return permission !== 'denied' && permission !== 'prompt-with-rationale';
  }

  private ask(): Promise<unknown> {
    return this.feedback.openModal('calendar-modal', {}, 'large-overlay-modal');
  }

  /**
   * Asks whether the app may add entries to the calendar, unless the user was asked before. Waits until all modals are
   * closed, since the user hasn't requested an entry and shouldn't be interrupted.
   */
  private async askOnce(): Promise<void> {
    await this.feedback.modalsClosed();
    if (!(await preferences.get(askedForCalendar))) await this.ask();
  }

  private confirm(): Promise<boolean> {
    return this.feedback.presentYesNoAlert(translate('CALENDAR.questionTitle'), translate('CALENDAR.question'));
  }

  private showMessage(message: string, duration: number, header: string): Promise<void> {
    return this.feedback.showToast(translate(message), { duration, header: translate(header) });
  }
}
