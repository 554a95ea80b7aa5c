import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ApiService } from 'app/api/api.service';
import { promoterProfileQuery } from 'app/api/documents/publishers';
import { venuePageQuery } from 'app/api/documents/venues';
import type { Entity } from 'app/api/models/entity';
import type { Publisher } from 'app/api/models/publisher';
import { UtilsService } from 'app/core/utils/utils.service';
import { SharedModule } from 'app/shared/shared.module';
import { DirectionsService } from 'app/venue/directions/directions.service';
import { TaxiService } from 'app/venue/directions/taxi.service';
import type { Observable } from 'rxjs';

@Component({
  selector: 'sheets-demo',
  imports: [SharedModule],
  template: `
    <h2 class="section-title">Getting there, getting in touch</h2>
    @if (venue(); as venue) {
      <div>
        <ion-button (click)="directions.openDirectionsModal(venue, colours)">Directions</ion-button>
        <ion-button (click)="taxi.openModal(venue, colours)">Ride</ion-button>
        <ion-button (click)="contact(venue, colours)">Contact the venue</ion-button>
        <ion-button (click)="contact(promoter())">Contact a promoter</ion-button>
        <ion-button (click)="utils.openModal('message', {}, 'large-overlay-modal')">Write to us</ion-button>
      </div>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class SheetsDemo {
  private readonly api = inject(ApiService);
  protected readonly directions = inject(DirectionsService);
  protected readonly taxi = inject(TaxiService);
  protected readonly utils = inject(UtilsService);

  protected readonly venue = toSignal(
    this.api.runQuery(venuePageQuery, { id: 'venue-marigold-kitchen' }, 'getEntity', true) as Observable<Entity>,
  );
  protected readonly promoter = toSignal(
    this.api.runQuery(
      promoterProfileQuery,
      { id: 'publisher-harbour-lights' },
      'getPublisher',
      true,
    ) as Observable<Publisher>,
  );
  /** So dark that a dark sheet would swallow it. */
  protected readonly colours = { primary: '#23395b', primaryRgb: '35,57,91' };

  protected contact(parent?: Entity | Publisher, colourScheme?: object): void {
    void this.utils.openModal('contact-modal', { parent, colourScheme }, 'auto-height ios-slide-modal');
  }
}
