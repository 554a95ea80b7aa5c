/*
 * Derives what the page offers from the one event in ShownEvent: its date, whether it is
 * cancelled, whether the user can still accept it and whether friends can be invited. The services
 * in the component's providers are created for each page, and its child components inject the same
 * instances, so the page and its parts work on the same event. A feature parameter in the URL is
 * held back until the event is ready, and then removed and acted on. When the user returns to the
 * page, its sections load their data again.
 */
import { Component, computed, inject, viewChild } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { RecordStatus } from 'app/api/enums/app-enums';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { injectDarkHeader } from 'app/core/utils/dark-header';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { isInvitation } from 'app/events/attendance/own-events';
import { ownWhen } from 'app/events/attendance/own-when';
import { EventActionsService } from 'app/events/event/event-actions.service';
import { EventPictures } from 'app/events/event/event-pictures.component';
import { CelebrateComponent } from 'app/loyalty/celebration/celebrate.component';
import { HeaderScrollShowDirective } from 'app/shared/directives/header-scroll-show.directive';
import { holdPlaceOf } from 'app/shared/page/hold-place';
import { PageControls } from 'app/shared/page/page-controls.component';
import { injectTidyAddress } from 'app/shared/page/tab-address';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { whenOnView } from 'app/shared/page/when-on-view';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { delayWhen, filter } from 'rxjs';
import { NoEvents } from '../no-events.component';
import { isOwnEventOver } from '../own-event';
import { EventInvitation } from './event-invitation.component';
import { EventNotifications } from './event-notifications.service';
import { EventRemoval } from './event-removal.service';
import { NotificationsSwitch } from './notifications-switch.component';
import { OwnEventDetails } from './own-event-details.component';
import { OwnEventIdentity } from './own-event-identity.component';
import { OwnEventSections } from './sections/own-event-sections.component';
import { ShownEvent } from './shown-event.service';

/** The page of an event that the user goes to or is invited to. */
@TrackViewEnter('MyEventPage')
@Component({
  selector: 'my-event-page',
  imports: [
    SharedModule,
    CelebrateComponent,
    ErrorTypeComponent,
    EventInvitation,
    EventPictures,
    HeaderScrollShowDirective,
    NoEvents,
    NotificationsSwitch,
    OwnEventDetails,
    OwnEventIdentity,
    OwnEventSections,
    PageControls,
  ],
  providers: [EventNotifications, EventRemoval, ShownEvent],
  templateUrl: './my-event.page.html',
  styleUrls: ['../../shared/page/picture-page.scss', './my-event.page.scss'],
})
export class MyEventPage {
  protected readonly actions = inject(EventActionsService);
  private readonly feedback = inject(FeedbackService);
  protected readonly removal = inject(EventRemoval);
  protected readonly shown = inject(ShownEvent);
  protected readonly signInFirst = inject(SignInFirstService);

  /**
   * Reading this throws until the directive exists in the view.
   */
  private readonly header = viewChild.required(HeaderScrollShowDirective);
  /**
   * Undefined while the template shows no sections.
   */
  private readonly sections = viewChild(OwnEventSections);

  protected readonly list = '/tabs/tabs/account/events';
  protected readonly isSignedIn = slot(inject(StoreService).key$('authenticated'));

  protected readonly when = computed(() => this.shown.ownEvent() && ownWhen(this.shown.ownEvent()!));
  /**
   * False while there is no event, so nothing counts as over before it has loaded.
   */
  private readonly isOver = computed(() => !!this.shown.ownEvent() && isOwnEventOver(this.shown.ownEvent()!));
  /**
   * The status of the event itself, such as cancelled or private. The user's own answer is the
   * status of ownEvent.
   */
  private readonly status = computed(() => this.shown.ownEvent()?.event.status);
  protected readonly isCancelled = computed(() => this.status() === RecordStatus.DELETED);
  private readonly isPrivate = computed(() => this.status() === RecordStatus.PRIVATE);
  /**
   * An invitation can be accepted only until the event is over. After that, the page no longer
   * treats the user as invited.
   */
  protected readonly isInvited = computed(() => {
    const ownEvent = this.shown.ownEvent();
    return !!ownEvent && isInvitation(ownEvent) && !this.isOver();
  });
  /**
   * While there is no event, its title is missing too, so the result is false until the event has
   * loaded. An event without a title can't be shared either.
   */
  protected readonly canInvite = computed(
    () => !!this.shown.ownEvent()?.event.title && !this.isCancelled() && !this.isPrivate() && !this.isOver(),
  );

  /**
   * Ionic keeps a page alive under the pages opened from it, so the same instance can be entered
   * several times. This stays false on the first entry, when there is nothing to load again.
   */
  private wasLeft = false;

  constructor() {
    holdPlaceOf(this.shown.ownEvent);
    // The event is checked first, so that the header isn't read while there is no event.
    injectDarkHeader(() => !!this.shown.ownEvent() && !this.header().shown());
    // Has to be called from the constructor, because inject and toObservable work only in an
    // injection context.
    this.openWanted();
  }

  protected ionViewWillEnter(): void {
    // Load tables and tickets again: the user may have got some on another page.
    if (this.wasLeft) this.sections()?.readAgain();
  }

  protected ionViewWillLeave(): void {
    this.wasLeft = true;
  }

  /** Opens the event's line-up if the page's URL asks for it, for example after a tap on a reminder. */
  private openWanted(): void {
    // Prepared here, since the callback below runs outside the injection context.
    const tidyAddress = injectTidyAddress('feature');
    // Emits once the event is ready, also if that was the case before the parameter arrived.
    // delayWhen keeps each query until then, so the line-up isn't opened without its event.
    const ready$ = toObservable(this.shown.isReady).pipe(filter(Boolean));
    inject(ActivatedRoute)
      .queryParams.pipe(
        filter(({ feature }) => !!feature),
        delayWhen(() => ready$),
        whenOnView(),
        takeUntilDestroyed(),
      )
      .subscribe(async (query) => {
        // Remove the parameter from the URL, so that each reminder opens the line-up only once.
        tidyAddress(query);
        // Awaited, so that an open modal has closed before the line-up opens.
        await this.feedback.closeModal();
        // Any other feature is removed from the URL as well, but opens nothing.
        if (query['feature'] === 'timeline') this.actions.openSchedules(this.shown.ownEvent()!.event);
      });
  }
}
