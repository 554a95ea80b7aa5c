import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';
import { injectLater } from 'app/core/inject-later';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { EventCardAction } from 'app/events/event-card/event-card-action';
import { EventCardComponent } from 'app/events/event-card/event-card.component';
import type { ListedEvent } from 'app/events/listed-event';
import { fromToday } from 'app/events/programme/programme-entry';
import { injectCardHeight } from 'app/shared/cards/card-height';
import { NextPageComponent } from 'app/shared/lists/next-page.component';
import { stackPage } from 'app/shared/page/stack-page';
import { SharedModule } from 'app/shared/shared.module';
import { ArtistService } from './artist.service';

/** Where an artist plays next, one card below the other. */
@Component({
  selector: 'artist-events',
  imports: [SharedModule, EventCardComponent, NextPageComponent],
  template: `
    @let page = events();
    @for (event of upcoming(); track event.id) {
      <event-card [event]="event" (eventAction)="onEventCardAction($event, event)" (click)="goToEvent(event)" />
    }
    @if (failure() || page?.nextToken) {
      <next-page
        text="Loading more events..."
        [failure]="failure()"
        [token]="page?.nextToken"
        (needed)="loadEvents()"
      />
    } @else if (!page) {
      <ion-spinner />
    } @else if (!upcoming().length) {
      <p class="muted">No upcoming events!</p>
    }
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
  private readonly feedback = inject(FeedbackService);
  private readonly navigation = inject(NavController);
  private readonly stackPage = stackPage(inject(Router));
  private readonly links = injectLater(() =>
    import('app/events/list/event-links.service').then((m) => m.EventLinksService),
  );

  readonly artistId = input.required<string>();

  /** Nothing until the first page is there. */
  protected readonly events = signal<PagedList<ListedEvent> | null>(null);
  protected readonly upcoming = computed(() => fromToday(this.events()?.items));
  protected readonly failure = signal<ErrorType | null>(null);
  protected readonly cardHeight = injectCardHeight();

  private isReading = false;

  ngOnInit(): void {
    void this.loadEvents();
  }

  /** The first page, then those after it, one at a time. */
  protected async loadEvents(): Promise<void> {
    if (this.isReading) return;
    this.isReading = true;
    this.failure.set(null);
    const page = await this.artistService.getArtistEvents(this.artistId(), this.events()?.nextToken);
    this.isReading = false;
    if (isFailure(page)) return this.failure.set(page);
    this.events.update((shown) => ({ ...page, items: [...(shown?.items ?? []), ...page.items] }));
  }

  protected async onEventCardAction(action: EventCardAction, event: ListedEvent): Promise<void> {
    const links = await this.links().catch(() => this.feedback.tellNotLoaded());
    links?.open(action, event);
  }

  protected goToEvent({ id, type }: ListedEvent): void {
    void this.navigation.navigateForward(['event', id, type, this.stackPage]);
  }
}
