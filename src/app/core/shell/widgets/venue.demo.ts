/*
 * Loads a fixed set of venues by id and makes them available to an external template that can use
 * the venue, opening-hours and media components imported here. The names in the list are turned
 * into ids, the queries run side by side, and their results arrive together as one signal. Until
 * then the signal is undefined.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ApiService } from 'app/api/api.service';
import { venuePageQuery } from 'app/api/documents/venues';
import type { Entity } from 'app/api/models/entity';
import { UtilsService } from 'app/core/utils/utils.service';
import { ImageGridComponent } from 'app/shared/media/image-grid.component';
import { VideoEmbedComponent } from 'app/shared/media/video-embed.component';
import { SharedModule } from 'app/shared/shared.module';
import { LoadingPageComponent } from 'app/shared/states/loading-page.component';
import { EntitySliderComponent } from 'app/venue/entity-slider/entity-slider.component';
import { IsOpenPipe } from 'app/venue/hours/is-open.pipe';
import { OpenHoursTodayPipe } from 'app/venue/hours/open-hours-today.pipe';
import { OpenHoursComponent } from 'app/venue/hours/open-hours.component';
import { forkJoin } from 'rxjs';
import { PiecesDemo } from './pieces.demo';

/**
 * Winner, short-listed and runner-up of this year, the winner of last year.
 * Open late, all day, never, until midnight, now and then, at unknown hours; with a video, with an unfinished one.
 */
const names = [
  'the-blue-room',
  'the-paper-lantern',
  'otter-thistle',
  'salt-ember',
  'marigold-kitchen',
  'the-night-kitchen',
  'the-old-signal-house',
  'driftwood-social',
  'plum-tree-bakery',
  'kettle-crane',
  'the-velvet-anchor',
  'quiet-hands',
];

@Component({
  selector: 'venue-demo',
  imports: [
    SharedModule,
    EntitySliderComponent,
    ImageGridComponent,
    IsOpenPipe,
    LoadingPageComponent,
    OpenHoursComponent,
    OpenHoursTodayPipe,
    PiecesDemo,
    VideoEmbedComponent,
  ],
  templateUrl: './venue.demo.html',
  styles: `
    :host {
      display: contents;
    }

    entity-slider {
      margin: 0 calc(-1 * var(--zelk-space-4));
    }

    .hours {
      display: flex;
      justify-content: space-between;
    }

    .hours button {
      background: none;
      color: inherit;
      font-size: var(--zelk-text-small);
      text-align: start;
    }

    strong {
      display: block;
      font-size: var(--zelk-text);
    }

    .phones {
      display: flex;
      gap: var(--zelk-space-4);
    }

    /* Small phones, with the row of round buttons above their content. */
    .phone {
      contain: strict;
      zoom: 0.42;
      width: 100vw;
      height: 100vh;
      border: 2px solid var(--ion-border-color);
      border-radius: 48px;
    }

    .content {
      position: absolute;
      inset: 4.5rem 0 0;
    }
  `,
})
export class VenueDemo {
  private readonly api = inject(ApiService);
  protected readonly utils = inject(UtilsService);

  /**
   * Each name becomes an id, for example "the-blue-room" gives "venue-the-blue-room". `forkJoin`
   * emits once, after the last query has completed, and keeps the order of `names`, so the result
   * at index 2 belongs to `names[2]` however fast the answers come. One failing query fails the
   * whole list, and one that doesn't complete keeps the signal undefined.
   */
  protected readonly venues = toSignal(
    forkJoin(
      names.map((name) => this.api.runQuery<Entity>(venuePageQuery, { id: `venue-${name}` }, 'getEntity', true)),
    ),
  ) as () => Entity[] | undefined;

  /**
   * Fixed video links on three different hosts, independent of the venues that the queries load.
   */
  protected readonly elsewhere = [
    'https://www.youtube.com/watch?v=aqz-KE-bpKQ',
    'https://vimeo.com/76979871',
    'https://www.dailymotion.com/video/x84sh87',
  ];
}
