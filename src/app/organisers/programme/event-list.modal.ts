import { Component, computed, inject, input } from '@angular/core';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { upcoming } from 'app/shared/event-dates/upcoming';
import { SharedModule } from 'app/shared/shared.module';
import { EntityService } from 'app/venue/entity.service';
import { datedEntries } from 'app/venue/programme/programme-entry';
import { ProgrammeList } from 'app/venue/programme/programme-list.component';
import { PromoterService } from '../promoter/promoter.service';

/** All upcoming events of a venue or a promoter. */
@Component({
  selector: 'event-list',
  imports: [SharedModule, ProgrammeList],
  template: `
    <programme-list
      [emptyText]="'EVENTS.noneUpcoming' | translate"
      [title]="'EVENTS.ourEvents' | translate"
      [page]="page()"
      [entries]="entries()"
      [load]="load"
    />
  `,
})
export class EventListComponent {
  private readonly promoters = inject(PromoterService);
  private readonly store = inject(StoreService);
  private readonly venues = inject(EntityService);

  readonly entityId = input<string>();
  readonly promoterId = input<string>();

  private readonly ofVenue = slot(this.store.list$('entityEvents'));
  private readonly ofPromoter = slot(this.store.list$('promoterEvents'));

  protected readonly page = computed(() => (this.entityId() ? this.ofVenue() : this.ofPromoter()));
  protected readonly entries = computed(() => datedEntries(upcoming(this.page()?.items), 100));
  protected readonly load = (nextToken?: string | null) => {
    const venueId = this.entityId();
    return venueId
      ? this.venues.getUpcomingEvents(venueId, nextToken)
      : this.promoters.getPromoterEvents(this.promoterId()!, nextToken);
  };
}
