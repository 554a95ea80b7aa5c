import { Component, computed, inject, input } from '@angular/core';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { SharedModule } from 'app/shared/shared.module';
import { EntityService } from 'app/venue/entity.service';
import { weeklyEntries } from 'app/venue/programme/programme-entry';
import { ProgrammeList } from 'app/venue/programme/programme-list.component';
import { PromoterService } from '../promoter/promoter.service';

/** All weekly events of a venue or a promoter. */
@Component({
  selector: 'repeat-events-list',
  imports: [SharedModule, ProgrammeList],
  template: `
    <programme-list
      [emptyText]="'EVENTS.noneFound' | translate"
      [title]="'EVENTS.repeatEvents' | translate"
      [page]="page()"
      [entries]="entries()"
      [load]="load"
    />
  `,
})
export class RepeatEventsListComponent {
  private readonly promoters = inject(PromoterService);
  private readonly store = inject(StoreService);
  private readonly venues = inject(EntityService);

  readonly entityId = input<string>();
  readonly promoterId = input<string>();

  private readonly ofVenue = slot(this.store.list$('entityRepeatEvents'));
  private readonly ofPromoter = slot(this.store.list$('promoterRepeatEvents'));

  protected readonly page = computed(() => (this.entityId() ? this.ofVenue() : this.ofPromoter()));
  protected readonly entries = computed(() => weeklyEntries(this.page()?.items ?? [], 100));
  protected readonly load = (nextToken?: string | null) => {
    const venueId = this.entityId();
    return venueId
      ? this.venues.getUpcomingRepeatEvents(venueId, nextToken)
      : this.promoters.getUpcomingRepeatEvents(this.promoterId()!, nextToken);
  };
}
