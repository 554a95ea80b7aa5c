/*
 * Loads venues and places through the app's own services and gives them to the template in two
 * signals. The venues arrive all together from parallel queries. The places come from one search
 * that the constructor starts, from which three are picked and a fourth is made with long texts.
 * Until the answers arrive, `venues` is undefined and `trending` is empty, so the template has to
 * cope with both.
 */
import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ApiService } from 'app/api/api.service';
import { venuePageQuery } from 'app/api/documents/venues';
import { isFailure } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import { ZelkPlaceSliderCardComponent } from 'app/discover/slider/place-card/place-slider-card.component';
import type { ListedPlace } from 'app/search/places/listed-place';
import { PlacesService } from 'app/search/places/places.service';
import { ImageGridComponent } from 'app/shared/media/image-grid.component';
import { VideoEmbedComponent } from 'app/shared/media/video-embed.component';
import { SharedModule } from 'app/shared/shared.module';
import { LoadingPageComponent } from 'app/shared/states/loading-page.component';
import { EntitySliderComponent } from 'app/venue/entity-slider/entity-slider.component';
import { forkJoin } from 'rxjs';

/**
 * The part of a venue's id after the prefix: 'salt-ember' is requested as 'venue-salt-ember'.
 */
const names = [
  'the-blue-room',
  'salt-ember',
  'marigold-kitchen',
  'driftwood-social',
  'the-velvet-anchor',
  'quiet-hands',
];

@Component({
  selector: 'venue-demo',
  imports: [
    SharedModule,
    EntitySliderComponent,
    ImageGridComponent,
    LoadingPageComponent,
    VideoEmbedComponent,
    ZelkPlaceSliderCardComponent,
  ],
  templateUrl: './venue.demo.html',
  styles: `
    :host {
      display: contents;
    }

    entity-slider {
      margin: 0 calc(-1 * var(--zelk-space-4));
    }

    .phones {
      display: flex;
      overflow-x: auto;
      gap: var(--zelk-space-4);
    }

    /* Small phones, with the row of round buttons above their content. */
    .phone {
      flex: none;
      contain: strict;
      zoom: 0.42;
      width: 100vw;
      height: 100vh;
      border: 2px solid var(--ion-border-color);
      border-radius: 48px;
    }

    .content {
      position: absolute;
      inset: 0;
    }
  `,
})
export class VenueDemo {
  private readonly api = inject(ApiService);

  /**
   * `forkJoin` emits once, after every query has completed, and keeps the order of `names`. So the
   * first venue is 'the-blue-room' even if its answer comes last. If one query throws an error,
   * there is no list at all, and reading the signal throws that error.
   */
  protected readonly venues = toSignal(
    forkJoin(
      names.map((name) => this.api.runQuery<Entity>(venuePageQuery, { id: `venue-${name}` }, 'getEntity', true)),
    ),
  ) as () => Entity[] | undefined;

  protected readonly trending = signal<ListedPlace[]>([]);

  protected readonly elsewhere = [
    'https://www.youtube.com/watch?v=aqz-KE-bpKQ',
    'https://vimeo.com/76979871',
    'https://www.dailymotion.com/video/x84sh87',
  ];

  constructor() {
    // `inject` works only while the component is being created, and would throw after an `await`.
    // So the service is obtained here and passed on.
    void this.findTrending(inject(PlacesService));
  }

  /** Shows places with a video, with an offer, without pictures, and with long texts. */
  private async findTrending(places: PlacesService): Promise<void> {
    const page = await places.searchForSliderPlaces({ city: 'Cape Town' }, null, null, 500, true);
    // After a failure or without a page, `trending` keeps its empty list.
    if (isFailure(page) || !page) return;
    // Picks by title, so the result has the order of these titles and not that of the page. Each
    // title must be on the page, because the assertion doesn't check it.
    const found = ['The Blue Room', 'Marigold Kitchen', 'Quiet Hands'].map((title) =>
      page.items.find((place) => place.title === title)!,
    );
    // A copy of 'Marigold Kitchen', the second one found, that keeps its other fields. The seven
    // tags and four categories both end with 'unseen': if that word is visible on the card, the
    // list wasn't cut short.
    const wordy = {
      ...found[1],
      title: "The Lighthouse Keeper's Daughter and Her Seven Brothers",
      tags: ['live music', 'rooftop', 'late night', 'dog friendly', 'natural wine', 'open fire', 'unseen'],
      categories: ['Restaurants', 'Farm Restaurants', 'Cocktail Bars', 'Unseen'],
    };
    // Set once with all four places, so the template never gets a partial list.
    this.trending.set([...found, wordy]);
  }
}
