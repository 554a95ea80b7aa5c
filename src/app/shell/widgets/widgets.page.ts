import { Component, ViewEncapsulation } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';
import { DiscoverDemo } from './discover.demo';
import { FiltersDemo } from './filters.demo';
import { MediaDemo } from './media.demo';
import { ModalsDemo } from './modals.demo';
import { SearchDemo } from './search.demo';
import { StatesDemo } from './states.demo';
import { VenueDemo } from './venue.demo';

/** Shows all shared widgets with demo data, for developers. */
@Component({
  selector: 'widgets-page',
  imports: [SharedModule, DiscoverDemo, FiltersDemo, MediaDemo, ModalsDemo, SearchDemo, StatesDemo, VenueDemo],
  template: `
    <ion-header>
      <ion-toolbar><ion-title>Widgets</ion-title></ion-toolbar>
    </ion-header>
    <ion-content>
      <div class="page-column">
        <states-demo />
        <media-demo />
        <modals-demo />
        <search-demo />
        <filters-demo />
        <discover-demo />
        @defer (on viewport) {
          <venue-demo />
        } @placeholder {
          <h2 class="section-title">Venues</h2>
        }
      </div>
    </ion-content>
  `,
  styles: `
    widgets-page h3 {
      margin: var(--zelk-space-3) 0 0;
      color: var(--zelk-muted);
      font-size: var(--zelk-text-small);
      font-weight: 600;
    }
  `,
  encapsulation: ViewEncapsulation.None,
})
export class WidgetsPage {}
