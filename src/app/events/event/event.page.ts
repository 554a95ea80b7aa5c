/*
 * Loads one event and keeps it in a signal that this page shares with `Going`. The constructor
 * fills the signal with what the store already holds, then reads the full record, and reads it
 * again when the event bus reports a change to this event. The lead action and the features that
 * can be opened are computed from the event and the state of that read. A feature named in the
 * address waits until it can be opened. If the first read fails, a line-up saved on the device can
 * stand in.
 */
import { Component, DestroyRef, computed, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { type ErrorType, isFailure } from 'app/api/error-type';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { listenTo } from 'app/core/event-bus.service';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { injectDarkHeader } from 'app/core/utils/dark-header';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { HeaderScrollShowDirective } from 'app/shared/directives/header-scroll-show.directive';
import { isOver } from 'app/shared/event-dates/upcoming';
import { goBack } from 'app/shared/page/go-back';
import { PageControls } from 'app/shared/page/page-controls.component';
import { injectTidyAddress } from 'app/shared/page/tab-address';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { whenOnView } from 'app/shared/page/when-on-view';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { LoadingPageComponent } from 'app/shared/states/loading-page.component';
import { recordOf } from 'app/shared/states/record-of';
import { filter, switchMap } from 'rxjs';
import { EventService } from '../event.service';
import { savedLineUp } from '../line-up/saved-line-up';
import type { LoadedEvent } from '../loaded-event';
import { EventActionsService } from './event-actions.service';
import { EventContent } from './event-content.component';
import { EventIdentity } from './event-identity.component';
import { EventPictures } from './event-pictures.component';
import { Going } from './going';
import { knownEvent } from './known-event';
import { type LeadAction, leadAction } from './lead-action';

/** The page of an event, either with a single date or repeating. */
@TrackViewEnter('EventPage')
@Component({
  selector: 'event',
  imports: [
    SharedModule,
    ErrorTypeComponent,
    EventContent,
    EventIdentity,
    EventPictures,
    HeaderScrollShowDirective,
    LoadingPageComponent,
    PageControls,
  ],
  providers: [Going],
  templateUrl: './event.page.html',
  styleUrl: '../../shared/page/picture-page.scss',
})
export class EventPage {
  protected readonly actions = inject(EventActionsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly events = inject(EventService);
  private readonly feedback = inject(FeedbackService);
  protected readonly going = inject(Going);
  private readonly links = inject(LinksService);
  private readonly navigation = inject(NavController);
  private readonly route = inject(ActivatedRoute);
  private readonly store = inject(StoreService);
  private readonly tidyAddress = injectTidyAddress('feature');

  private readonly header = viewChild.required(HeaderScrollShowDirective);

  private readonly params = this.route.snapshot.params;
  /**
   * The username counts only if the address has no id. Both go to the service through this one
   * field, so `load` also passes `!!username` to tell them apart. Null if the route has neither.
   */
  private readonly idOrName: string | null = this.params['id'] ?? this.params['username'] ?? null;

  /** The event: at first with the data that a previous page has loaded, then the complete record. */
  protected readonly event = this.going.event;
  /**
   * The record works on the same signal as `Going`, not on a copy. `isAgain` tells `load` whether
   * this is the first read or a repeated one.
   */
  protected readonly record = recordOf((isAgain) => this.load(isAgain), {
    shown: this.event,
    leave: () => this.leave(),
  });
  protected readonly loaded = this.record.isRead;
  /**
   * Null until the record is read and the check of attendance has an answer. The comparison with
   * null matters, because false is an answer too: it means that the user can still add the event.
   */
  protected readonly leadAction = computed(() => {
    const event = this.event();
    const isGoing = this.going.isGoing();
    return event && this.loaded() && isGoing !== null ? leadAction(event, isGoing) : null;
  });

  /**
   * The features that a link or a reminder can open at the moment. If the event failed to load, this is only the
   * line-up, provided that a saved copy exists.
   */
  private readonly features = computed(() => {
    // Whether the tables or tickets are still available is decided later, in `startFeature`.
    if (this.loaded()) return ['timeline', 'tables', 'tickets'];
    // While the first read is under way, there is no failure yet, so the list is empty and
    // `startWanted` keeps waiting.
    return this.record.failure() && this.event()?.timelines?.length ? ['timeline'] : [];
  });

  constructor() {
    this.event.set(knownEvent(this.store, this.params['id']));
    void this.record.read();
    // The id is compared when the message arrives, so changes to other events don't cause a
    // request.
    listenTo('event:changed', (id) => id === this.event()?.id && this.record.readAgain());
    // Uses the same key as the request in `load`, be it an id or a username.
    inject(DestroyRef).onDestroy(() => this.events.resetCurrentEvent$(this.idOrName));
    // Until the header is visible, the picture is behind the status bar.
    injectDarkHeader(() => (!!this.event() || !this.record.failure()) && !this.header().shown());
    // Has to run within the constructor: `toObservable` and `takeUntilDestroyed` need its
    // injection context.
    this.startWanted();
  }

  /**
   * Ionic calls this each time the page has come into view, so also when the user returns to it
   * from another page.
   */
  protected ionViewDidEnter(): void {
    this.analytics.trackTiming('Event Page', 'page');
  }

  protected async act(action: LeadAction, event: LoadedEvent): Promise<void> {
    if (action === 'add') await this.going.add(event);
    // `leadAction` gives 'visit' only for an event with a `buyTicketUrl`, hence the `!`. Other
    // callers must make sure of this themselves.
    if (action === 'visit') await this.links.openBrowser(event.buyTicketUrl!);
    if (action === 'buy') await this.actions.openTickets(event, this.going.linkedDate());
  }

  private async load(isAgain: boolean): Promise<LoadedEvent | null | ErrorType> {
    const { type, username } = this.params;
    // A repeated read passes on its failure without recalling the saved line-up.
    if (isAgain) return this.events.getEventAgain(this.idOrName!, type, !!username);
    const answer = await this.events.getEventWithContent(this.idOrName, type, !!username);
    // Wait for the saved line-up before returning the failure, so that the line-up is already in
    // the signal when the record learns of the failure.
    if (isFailure(answer)) await this.recallLineUp();
    return answer;
  }

  /** Opens the line-up, tables or tickets that a link or a reminder asks for, once for each link or reminder. */
  private startWanted(): void {
    // The query is followed only once a feature can be opened and `whenOnView` lets the stream
    // pass. If the features change, `switchMap` replaces the earlier subscription to the query, so
    // two of them never handle the same link. The second filter reads the features anew and drops
    // a query whose `feature` is missing or unknown.
    toObservable(this.features)
      .pipe(
        filter((features) => !!features.length && !!this.event()),
        whenOnView(),
        switchMap(() => this.route.queryParams),
        filter(({ feature }) => this.features().includes(feature)),
        takeUntilDestroyed(),
      )
      .subscribe((query) => {
        this.tidyAddress(query);
        // The first filter lets nothing pass without an event, hence the `!`.
        void this.startFeature(this.event()!, query['feature']);
      });
  }

  /**
   * Loads the line-up that is saved on the device, so that reminders can open it even at a festival without a
   * connection.
   */
  private async recallLineUp(): Promise<void> {
    // If the event already has timelines, the saved copy isn't read.
    const saved = this.event()?.timelines ? null : await savedLineUp(this.store, this.params['id']);
    // `known` comes last, so what the page already holds wins over the saved copy. If there is no
    // event yet, spreading null adds nothing and the saved copy becomes the event.
    if (saved) this.event.update((known) => ({ ...saved, ...known }));
  }

  private leave(): void {
    // If the event didn't exist when the page opened, `EventService` has already shown this toast.
    if (this.event()) void this.feedback.showToast(translate('EVENTS.notFound'), { duration: 3000 });
    void goBack(this.navigation);
  }

  private async startFeature(event: LoadedEvent, feature: string): Promise<void> {
    // A link can arrive while a modal is open. Close that one first, as the features below may
    // open their own.
    await this.feedback.closeModal();
    if (feature === 'timeline') this.actions.openSchedules(event);
    if (feature === 'tables' && !isOver(event)) this.actions.openTableModal(event);
    // False is passed for attendance because it has no influence on 'buy': `leadAction` decides on
    // that before it considers whether the user goes. If the event is over or the app sells no
    // tickets for it, nothing opens.
    if (feature === 'tickets' && leadAction(event, false) === 'buy') await this.act('buy', event);
  }
}
