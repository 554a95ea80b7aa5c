import { Component, DestroyRef, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { isNotNull } from 'app/core/is-not-null';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { PhoneService } from 'app/core/utils/phone.service';
import { HeaderScrollShowDirective } from 'app/shared/directives/header-scroll-show.directive';
import { goBack } from 'app/shared/page/go-back';
import { PageControls } from 'app/shared/page/page-controls.component';
import { injectTidyAddress } from 'app/shared/page/tab-address';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { whenOnView } from 'app/shared/page/when-on-view';
import { SharedModule } from 'app/shared/shared.module';
import { LoadingPageComponent } from 'app/shared/states/loading-page.component';
import { filter, from, switchMap, tap } from 'rxjs';
import { EventService } from '../event.service';
import type { LoadedEvent } from '../loaded-event';
import { EventActionsService } from './event-actions.service';
import { EventContent } from './event-content.component';
import { EventIdentity } from './event-identity.component';
import { EventPictures } from './event-pictures.component';
import { Going } from './going';
import { knownEvent } from './known-event';
import { type LeadAction, leadAction } from './lead-action';

/** One dated or repeating event. */
@TrackViewEnter('EventPage')
@Component({
  selector: 'event',
  imports: [
    SharedModule,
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
  private readonly phone = inject(PhoneService);
  private readonly route = inject(ActivatedRoute);
  private readonly tidyAddress = injectTidyAddress('feature');

  private readonly header = viewChild.required(HeaderScrollShowDirective);

  /** What the screen before this one knew of the event, then the whole record. */
  protected readonly event = this.going.event;
  protected readonly loaded = signal(false);
  protected readonly leadAction = computed(() => {
    const event = this.event();
    const isGoing = this.going.isGoing();
    return event && this.loaded() && isGoing !== null ? leadAction(event, isGoing) : null;
  });

  constructor() {
    const { id, username, type } = this.route.snapshot.params;
    this.event.set(knownEvent(inject(StoreService), id));
    this.load(id ?? username ?? null, type, !!username);
  }

  /** The picture lies behind the status bar until the header does. */
  protected ionViewWillEnter(): void {
    this.phone.setStatusBarStyle(!this.header().shown());
  }

  protected ionViewWillLeave(): void {
    this.phone.setStatusBarStyle();
  }

  protected ionViewDidEnter(): void {
    this.analytics.trackTiming('Event Page', 'page');
  }

  protected async act(action: LeadAction, event: LoadedEvent): Promise<void> {
    if (action === 'add') await this.going.add(event);
    if (action === 'visit') await this.links.openBrowser(event.buyTicketUrl!);
    if (action === 'buy') await this.actions.openTickets(event);
  }

  private load(idOrName: string | null, type: string | undefined, isName: boolean): void {
    inject(DestroyRef).onDestroy(() => this.events.resetCurrentEvent$(idOrName));
    from(this.events.getEventWithContent(idOrName, type, isName))
      .pipe(
        whenOnView(),
        tap((event) => (event ? this.show(event) : void goBack(this.navigation))),
        filter(isNotNull),
        switchMap(() => this.route.queryParams),
        filter(({ feature }) => !!feature),
        // The line-up or the tables open once, and again when the next link or reminder asks for them.
        tap((query) => this.tidyAddress(query)),
        takeUntilDestroyed(),
      )
      .subscribe(({ feature }) => void this.startFeature(this.event()!, feature));
  }

  private show(event: LoadedEvent): void {
    this.event.set(event);
    this.loaded.set(true);
  }

  /** Opens what a link or a reminder asks for. */
  private async startFeature(event: LoadedEvent, feature: string): Promise<void> {
    await this.feedback.closeModal();
    if (feature === 'timeline') this.actions.openSchedules(event);
    if (feature === 'tables') this.actions.openTableModal(event);
  }
}
