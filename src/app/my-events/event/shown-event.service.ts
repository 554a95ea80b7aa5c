import { Injectable, afterRenderEffect, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { RecordStatus } from 'app/api/enums/app-enums';
import { ErrorType, isFailure } from 'app/api/error-type';
import { eventInId } from 'app/api/models/user-event-id';
import { firstContentShown } from 'app/core/first-content';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { isInvitation } from 'app/events/attendance/own-events';
import { EventService } from 'app/events/event.service';
import { injectReading } from 'app/shared/lists/reading';
import { injectRetryOnView } from 'app/shared/page/retry-on-view';
import { whenOnView } from 'app/shared/page/when-on-view';
import { Subject, distinctUntilChanged, filter, take } from 'rxjs';
import { MyEventsService } from '../my-events.service';
import { type OwnEvent, newsCounter, ownEventSlot } from '../own-event';

/**
 * The event that the page shows: first the copy saved on the phone, then the loaded event. Each page has its own
 * instance.
 */
@Injectable()
export class ShownEvent {
  private readonly events = inject(MyEventsService);
  private readonly allEvents = inject(EventService);
  private readonly navigation = inject(NavController);
  private readonly store = inject(StoreService);

  private readonly id = inject(ActivatedRoute).snapshot.paramMap.get('id')!;
  private readonly loaded = slot(this.store.object$(ownEventSlot(this.id)));
  private readonly list = slot(this.store.list$('userEvents'));
  /**
   * The event with its status from the user's list, which is more up to date: the user may have accepted the invitation
   * on another phone, or by adding the event on its public page.
   */
  private readonly known = computed(() => {
    const ownEvent = this.loaded();
    const status = this.list()?.items.find(({ id }) => id === this.id)?.status;
    return ownEvent && status && status !== ownEvent.status ? { ...ownEvent, status } : ownEvent;
  });
  /** The last response to the request for the event. Undefined until it arrives, null if the event no longer exists. */
  private readonly answer = signal<OwnEvent | null | ErrorType | undefined>(undefined);

  readonly ownEvent = computed(() => (this.isGone() ? null : this.known()));
  /** Whether the event no longer exists, or the user no longer goes to it and has no invitation. */
  readonly isGone = computed(() => {
    const ownEvent = this.known();
    return this.answer() === null || (ownEvent?.status === RecordStatus.INACTIVE && !isInvitation(ownEvent));
  });
  /**
   * Whether loading has finished and the page shows the event. If loading failed, it shows the copy saved on the phone.
   */
  readonly isReady = computed(() => this.answer() !== undefined && !!this.ownEvent());
  readonly isRead = computed(() => this.isReady() && !this.failure());
  readonly failure = computed(() => {
    const answer = this.answer();
    return isFailure(answer) ? answer : null;
  });

  private readonly counters = slot(this.store.object$('counterStore'));
  /** The counters of the event's unread updates. Badges show their numbers. */
  private readonly badges = computed(() => {
    const ownEvent = this.known();
    const ids = [this.id, ownEvent && newsCounter(ownEvent)];
    return this.counters()?.['userEvents']?.items?.filter(({ id, count }) => count && ids.includes(id)) ?? [];
  });

  private readonly read = injectReading(() => this.load());
  readonly readLater = injectRetryOnView(() => this.read());
  private readonly readNewsLater = injectRetryOnView(() => this.readNews());
  private readonly exits = new Subject<string[]>();

  constructor() {
    this.store
      .key$('authenticated')
      .pipe(distinctUntilChanged(), takeUntilDestroyed())
      .subscribe(() => void this.read());
    this.exits.pipe(whenOnView(), take(1), takeUntilDestroyed()).subscribe((page) => {
      void this.navigation.navigateForward(page, { replaceUrl: true });
    });
    // Less urgent work waits until the page has content, since a reminder may have started the app on this page.
    afterRenderEffect(() => {
      if (this.ownEvent() || this.answer() !== undefined) firstContentShown();
    });
    // If an update arrives while the page is open, load it.
    toObservable(computed(() => this.isRead() && !this.known()?.updates?.error && !!this.badges().length))
      .pipe(filter(Boolean), whenOnView(), takeUntilDestroyed())
      .subscribe(() => void this.read());
  }

  readAgain(): void {
    this.answer.set(undefined);
    void this.read();
  }

  private async load(): Promise<void> {
    // A user who isn't signed in has no events.
    if (this.store.isGuest()) return;
    const found = await this.events.getUserEvent(this.id);
    const answer = !found || found === ErrorType.FOREIGN ? await this.leadToEvent() : found;
    this.answer.set(answer);
    if (isFailure(answer)) this.readLater(answer);
    else this.settle(answer?.updates);
  }

  /** Loads the updates about the event again if they have failed to load. */
  private async readNews(): Promise<void> {
    const ownEvent = this.ownEvent();
    if (ownEvent?.updates?.error) this.settle(await this.events.readNews(ownEvent));
  }

  private settle(news: OwnEvent['updates']): void {
    if (news?.error) this.readNewsLater(news.error);
    // The page shows the updates now, or the user no longer has the event: clear the badges that count unread updates.
    else for (const { id } of this.badges()) this.store.clearCounterItem('userEvents', id);
  }

  /**
   * Opens the public page of an event that isn't in the user's list of events. If the event is private, returns null
   * instead, or "FOREIGN" if the user has opened a link that was meant for another user.
   */
  private async leadToEvent(): Promise<null | ErrorType | undefined> {
    const { eventId, type } = eventInId(this.id);
    const event = await this.allEvents.getEventAgain(eventId, type);
    if (!event || isFailure(event)) return event;
    if (event.status === RecordStatus.PRIVATE) return this.isOwn() ? null : ErrorType.FOREIGN;
    this.exits.next(['event', eventId, type]);
    return undefined;
  }

  private isOwn(): boolean {
    return this.id.startsWith(`${this.store.getObject('currentUser')?.id}#`);
  }
}
