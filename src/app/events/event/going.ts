import { Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { map, merge, skip, switchMap, tap, timer } from 'rxjs';
import type { AnyEvent } from '../any-event';
import { AttendanceService } from '../attendance/attendance.service';
import { eventDate } from '../dates/event-date';
import type { LoadedEvent } from '../loaded-event';

/** In milliseconds: whoever doesn't know whether they go may add the event after that. */
const patience = 2000;

/** Whether the user goes to the event on the page, a repeating one on its next date. Each page has its own. */
@Injectable()
export class Going {
  private readonly attendance = inject(AttendanceService);
  private readonly signInFirst = inject(SignInFirstService);
  private readonly store = inject(StoreService);
  private readonly authenticated = slot(this.store.key$('authenticated'));

  readonly event = signal<LoadedEvent | null>(null);
  /** Null until it is known. */
  readonly isGoing = signal<boolean | null>(null);

  /** It is asked anew for the next date, and when somebody signs in on the page, who may be going already. */
  private readonly question = computed(() => {
    const event = this.event();
    return event && [event.id, eventDate(event)?.start.getTime(), !!this.authenticated()].join();
  });

  constructor() {
    const question$ = toObservable(this.question).pipe(tap(() => this.isGoing.set(null)));
    // Whoever asks for a table goes, too.
    merge(question$, this.store.list$('userEvents').pipe(skip(1)))
      .pipe(
        switchMap(() => {
          const event = this.event();
          if (!event || this.isGoing()) return [];
          return merge(this.attendance.isUserAttending(event), timer(patience).pipe(map(() => false)));
        }),
        takeUntilDestroyed(),
      )
      .subscribe((isGoing) => this.isGoing.update((justAdded) => justAdded || isGoing));
  }

  /** Shows it at once, and takes it back if it comes to nothing. */
  async add(event: AnyEvent, date = eventDate(event)?.start): Promise<void> {
    if (!this.signInFirst.check() || this.isGoing()) return;
    this.isGoing.set(true);
    if (await this.attendance.attendUserToEvent(event, date)) return;
    this.isGoing.set(false);
    // Perhaps it had been there before.
    this.isGoing.set(await this.attendance.isUserAttending(event, date));
  }
}
