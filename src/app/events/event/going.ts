import { Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { isFailure } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { zonesKnown } from 'app/core/utils/helpers/zones';
import { type ChosenDate, whenIs } from 'app/shared/event-dates/when-is';
import { injectRetryOnView } from 'app/shared/page/retry-on-view';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { Subject, distinctUntilChanged, filter, map, merge, skip, switchMap, tap, timer } from 'rxjs';
import { AttendanceService } from '../attendance/attendance.service';
import type { LoadedEvent } from '../loaded-event';
import { linkedDate } from './linked-date';

/** If the check takes longer than this, the user can add the event without waiting for the result. */
const patienceInMs = 2000;

/**
 * Whether the user goes to the event on the page. For a repeating event, this is about the date in a friend's link,
 * or else the next date. Each page has its own instance.
 */
@Injectable()
export class Going {
  private readonly attendance = inject(AttendanceService);
  private readonly signInFirst = inject(SignInFirstService);
  private readonly store = inject(StoreService);
  private readonly route = inject(ActivatedRoute);
  private readonly query = toSignal(this.route.queryParams, { initialValue: this.route.snapshot.queryParams });
  private readonly authenticated = slot(this.store.key$('authenticated'));

  readonly event = signal<LoadedEvent | null>(null);
  /** The date in the page's link, if the event still takes place then. Null otherwise. */
  readonly linkedDate = computed(() => {
    const event = this.event();
    return event && linkedDate(event, this.query()['start']);
  });
  /** Null at first, until the check has a result or takes too long. */
  readonly isGoing = signal<boolean | null>(null);

  /** Changes with the event, its date and the sign-in. Each change checks again whether the user goes. */
  private readonly question = computed(() => {
    const event = this.event();
    return event && [event.id, this.startOf(event)?.getTime(), !!this.authenticated()].join();
  });

  private readonly again$ = new Subject<void>();
  private readonly askLater = injectRetryOnView(() => this.again$.next());

  constructor() {
    const question$ = toObservable(this.question).pipe(tap(() => this.isGoing.set(null)));
    // Requesting a table also adds the event. Compare the ids, since the checks below may reload the list without a
    // change.
    const added$ = this.store.list$('userEvents').pipe(
      map((list) => list?.items.filter(({ event }) => event?.id === this.event()?.id)),
      map((ofEvent) => ofEvent?.map(({ id }) => id).join()),
      distinctUntilChanged(),
      skip(1),
      filter((ids) => !!ids),
    );
    merge(question$, added$, this.again$)
      .pipe(
        switchMap(() => {
          const event = this.event();
          if (!event || this.isGoing()) return [];
          return merge(this.ask(event), timer(patienceInMs).pipe(map(() => false)));
        }),
        takeUntilDestroyed(),
      )
      .subscribe((isGoing) => this.isGoing.update((justAdded) => justAdded || isGoing));
  }

  /**
   * Shows at once that the user goes, and undoes that if it can't be saved. A guest signs in first. If that is a new
   * user, the first steps after the sign-up close this page, but the event is still added.
   */
  async add(event: AnyEvent): Promise<void> {
    if (this.store.isGuest()) {
      if (!(await this.signInFirst.ask())) return;
      this.isGoing.set(await this.ask(event));
    }
    if (this.isGoing()) return;
    this.isGoing.set(true);
    await zonesKnown();
    const date = { start: this.startOf(event) };
    if (await this.attendance.attendUserToEvent(event, date)) return;
    this.isGoing.set(false);
    // The user may have added the event before.
    this.isGoing.set(await this.ask(event, date));
  }

  /** The start of the date that the page is about. */
  private startOf(event: AnyEvent): Date | undefined {
    return (this.linkedDate() ?? whenIs(event))?.start;
  }

  /**
   * Whether the user goes to the event. False also if the request fails: the user can then add the event, and the
   * check is retried.
   */
  private async ask(event: AnyEvent, date: ChosenDate = { start: this.linkedDate()?.start }): Promise<boolean> {
    const answer = await this.attendance.isUserAttending(event, date);
    if (!isFailure(answer)) return answer;
    this.askLater(answer);
    return false;
  }
}
