import { Component, computed, inject, input, signal } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { todaysName } from 'app/core/utils/helpers/weekday';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { EntitySliderComponent } from '../entity-slider/entity-slider.component';
import { EntityService } from '../entity.service';

const titles = {
  BEFORE: 'Nearby Places For Before',
  AFTER: 'Nearby Places For After',
  OPEN: 'Nearby Places Open Today',
};
type Kind = keyof typeof titles;

/** Where to go before and after a visit, or instead of one while the venue is closed. Each row is searched when seen. */
@Component({
  selector: 'nearby-venues',
  imports: [ZelkSectionComponent, EntitySliderComponent],
  template: `
    @for (kind of kinds(); track kind) {
      <zelk-section [title]="titles[kind]" (onSectionVisible)="searchForRelatedPlaces(kind)">
        <ng-template><entity-slider [places]="found()[kind]" /></ng-template>
      </zelk-section>
    }
  `,
})
export class NearbyVenues {
  private readonly venues = inject(EntityService);

  readonly venue = input.required<Entity>();

  protected readonly found = signal<Partial<Record<Kind, Entity[]>>>({});
  protected readonly kinds = computed(() => {
    const today = this.venue().openHours?.[todaysName()];
    const found = this.found();
    const kinds: Kind[] = today?.closed ? ['OPEN'] : found.BEFORE ? ['BEFORE', 'AFTER'] : ['BEFORE'];
    return today ? kinds.filter((kind) => found[kind]?.length !== 0) : [];
  });
  protected readonly titles = titles;

  protected async searchForRelatedPlaces(kind: Kind): Promise<void> {
    const places = await this.venues.getRelatedPlacesList(this.venue(), kind, Object.values(this.found()).flat());
    this.found.update((found) => ({ ...found, [kind]: places }));
  }
}
