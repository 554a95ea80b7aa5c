/*
 * Chooses the rows of nearby venues from this venue's opening hours today, and hands the rows
 * component a search bound to this venue. That component decides when to call the search, and
 * passes the venues it has already found as exclusions.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { weekdayAt } from 'app/core/utils/helpers/weekday';
import { EntityService } from '../entity.service';
import { NearbyRows } from './nearby-rows.component';
import type { RelatedKind } from './related-hours';

/** Venues to visit before or after this one, or instead of it on a day when it is closed. */
@Component({
  selector: 'nearby-venues',
  imports: [NearbyRows],
  template: `<nearby-rows [kinds]="kinds()" [search]="search" />`,
})
export class NearbyVenues {
  private readonly venues = inject(EntityService);

  readonly venue = input.required<Entity>();

  protected readonly kinds = computed<RelatedKind[]>(() => {
    // Without hours for today there are no rows at all, not even the one for open venues.
    const today = this.venue().openHours?.[weekdayAt(this.venue(), new Date())];
    if (!today) return [];
    return today.closed ? ['OPEN'] : ['BEFORE', 'AFTER'];
  });

  /**
   * An arrow function, so that `this` still works when the rows component calls it. It reads the
   * venue at each call.
   */
  protected readonly search = (kind: RelatedKind, excluded: Entity[]) =>
    this.venues.getRelatedPlacesList(this.venue(), kind, excluded);
}
