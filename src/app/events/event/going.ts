import { Injectable, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { isFailure } from 'app/api/error-type';
import type { AnyEvent } from 'app/api/models/any-event';
import { isGoing } from 'app/api/models/is-going';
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

/** How long the page waits to find out whether the user goes. After that, it offers to add the event anyway. */
const patienceInMs = 2000;

/**
 * Whether the user goes to the event on the page. For a repeating event, this is about a single occurrence: the one
 * that a friend's link has selected, otherwise the next one.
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
  /**
   * The occurrence that the page's link has selected. Null without such a link, or if the occurrence is over or no
   * longer takes place.
   */
  readonly linkedDate = computed(() => {
    const event = this.event();
    return event && linkedDate(event, this.query()['start']);
  });
  /**
   * Whether the user goes to the event. Null while the app checks this. If the check takes too long, false until it is
   * finished.
   */
  readonly isGoing = signal<boolean | null>(null);

  /**
   * A key made of the event, its date and the sign-in state. When the key changes, the app checks again whether the
   * user goes.
   */
  private readonly question = computed(() => {
    const event = this.event();
    return event && [event.id, this.startOf(event)?.getTime(), !!this.authenticated()].join();
  });

  private readonly again$ = new Subject<void>();
  private readonly askLater = injectRetryOnView(() => this.again$.next());

  constructor() {
    const question$ = toObservable(this.question).pipe(tap(() => this.isGoing.set(null)));
    // Check again when the event was added elsewhere, for example by a table request. Compare the ids in the user's
    // event list: the check itself may reload the list, and the same events must not start another check.
    const added$ = this.store.list$('userEvents').pipe(
      map((list) => list?.items.filter((listed) => listed.event?.id === this.event()?.id && isGoing(listed))),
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
   * Adds the event to the user's events. The page shows at once that the user goes, and corrects this if saving fails.
   */
  async add(event: AnyEvent): Promise<void> {
    if (this.store.isGuest()) {
      // A new user goes through the onboarding, which closes this page. The event is added nevertheless.
      if (!(await this.signInFirst.ask())) return;
      this.isGoing.set(await this.ask(event));
    }
    if (this.isGoing()) return;
    this.isGoing.set(true);
    await zonesKnown();
    const date = { start: this.startOf(event) };
    if (await this.attendance.attendUserToEvent(event, date)) return;
    this.isGoing.set(false);
    // Adding also fails if the user has added the event before. So check whether the user goes.
    this.isGoing.set(await this.ask(event, date));
  }

  /** The start of the event, or of the occurrence that the page is about. */
  private startOf(event: AnyEvent): Date | undefined {
    return (this.linkedDate() ?? whenIs(event))?.start;
  }

  /**
   * Whether the user goes to the event. If the request fails, returns false, so that the user can add the event, and
   * retries the check later.
   */
  private async ask(event: AnyEvent, date: ChosenDate = { start: this.linkedDate()?.start }): Promise<boolean> {
    const answer = await this.attendance.isUserAttending(event, date);
    if (!isFailure(answer)) return answer;
    this.askLater(answer);
    return false;
  }
}
