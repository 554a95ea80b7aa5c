/*
 * Shows an artist's events as cards and fetches more of them page by page. ngOnInit asks for the
 * first page, and the next-page element asks for the later ones through its needed event; both
 * requests go through ArtistService with the current artistId. The loaded items pass through
 * upcoming() before they become cards, because the service also returns events that began in the
 * last month. Until there is a page, a spinner shows; a page that leaves no cards shows a text
 * instead.
 */
import { Component, type OnInit, computed, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { injectForTap } from 'app/core/utils/inject-for-tap';
import type { EventCardAction } from 'app/events/event-card/event-card-action';
import { EventCardComponent } from 'app/events/event-card/event-card.component';
import type { ListedEvent } from 'app/events/listed-event';
import { injectCardHeight } from 'app/shared/cards/card-height';
import { upcoming } from 'app/shared/event-dates/upcoming';
import { NextPageComponent } from 'app/shared/lists/next-page.component';
import { pagesOf } from 'app/shared/lists/pages-of';
import { stackPage } from 'app/shared/page/stack-page';
import { SharedModule } from 'app/shared/shared.module';
import { ArtistService } from './artist.service';

/** An artist's next events, as a list of cards. */
@Component({
  selector: 'artist-events',
  imports: [SharedModule, EventCardComponent, NextPageComponent],
  template: `
    @let page = events.list();
    @for (event of upcoming(); track event.id) {
      <event-card
        showsTap
        [event]="event"
        (eventAction)="onEventCardAction($event, event)"
        (click)="goToEvent(event)"
      />
    }
    <next-page
      [text]="'EVENTS.loadingMore' | translate"
      [failure]="events.failure()"
      [token]="page?.nextToken"
      (needed)="events.next()"
    >
      @if (!page) {
        <ion-spinner />
      } @else if (!upcoming().length) {
        <p class="muted">{{ 'ARTIST.noEvents' | translate }}</p>
      }
    </next-page>
  `,
  styles: `
    :host {
      display: block;
    }

    ion-spinner {
      display: block;
      margin: 0 auto;
    }

    p {
      margin: 0 var(--zelk-margin);
    }
  `,
  host: { '[style.--card-height.px]': 'cardHeight()' },
})
export class ArtistEvents implements OnInit {
  private readonly artistService = inject(ArtistService);
  private readonly navigation = inject(NavController);
  /**
   * Worked out once, when the component is created, and then used as the last segment of each
   * event's route.
   */
  private readonly stackPage = stackPage(inject(Router));
  /**
   * The dynamic import keeps the links service out of this component's static imports. That is why
   * onEventCardAction hands over a callback instead of calling the service directly.
   */
  private readonly links = injectForTap(() =>
    import('app/events/list/event-links.service').then((m) => m.EventLinksService),
  );

  readonly artistId = input.required<string>();

  /**
   * The arrow function reads artistId() at each request, not when this field is set up. A required
   * input throws if it is read before it has a value, so the first request has to wait for
   * ngOnInit.
   */
  protected readonly events = pagesOf((nextToken) => this.artistService.getArtistEvents(this.artistId(), nextToken));
  /**
   * The inner call is to the imported function, not to this signal. Before the first page arrives,
   * it is given undefined instead of a list.
   */
  protected readonly upcoming = computed(() => upcoming(this.events.list()?.items));
  protected readonly cardHeight = injectCardHeight();

  ngOnInit(): void {
    void this.events.first();
  }

  protected onEventCardAction(action: EventCardAction, event: ListedEvent): void {
    this.links((links) => links.open(action, event));
  }

  protected goToEvent({ id, type }: ListedEvent): void {
    void this.navigation.navigateForward(['event', id, type, this.stackPage]);
  }
}
