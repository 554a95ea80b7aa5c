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

/** After so long without an answer, the user may add the event. */
const patienceInMs = 2000;

/**
 * Whether the user goes to the event on the page: to a repeating one on the date that a friend's link names, or else on its
 * next one. Each page has its own instance.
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
  /** The date that the page's link names, as long as the event is on then. */
  readonly linkedDate = computed(() => {
    const event = this.event();
    return event && linkedDate(event, this.query()['start']);
  });
  /** Null until it is known. */
  readonly isGoing = signal<boolean | null>(null);

  /** We ask again for another date, and when somebody signs in on the page, who may be going already. */
  private readonly question = computed(() => {
    const event = this.event();
    return event && [event.id, this.startOf(event)?.getTime(), !!this.authenticated()].join();
  });

  private readonly again$ = new Subject<void>();
  private readonly askLater = injectRetryOnView(() => this.again$.next());

  constructor() {
    const question$ = toObservable(this.question).pipe(tap(() => this.isGoing.set(null)));
    // Whoever asks for a table goes to the event, too. Each answer below may read the list, which alone is no news.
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
   * Shows at once that the user goes, and takes that back if it can't be saved. A guest signs in first; after a new user's
   * first steps this page is gone, and the event is added all the same.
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
    // Perhaps the user had added the event before.
    this.isGoing.set(await this.ask(event, date));
  }

  /** When the date begins that the page is about. */
  private startOf(event: AnyEvent): Date | undefined {
    return (this.linkedDate() ?? whenIs(event))?.start;
  }

  /** False also when nobody can tell: the user may add the event then, until we know better. */
  private async ask(event: AnyEvent, date: ChosenDate = { start: this.linkedDate()?.start }): Promise<boolean> {
    const answer = await this.attendance.isUserAttending(event, date);
    if (!isFailure(answer)) return answer;
    this.askLater(answer);
    return false;
  }
}
