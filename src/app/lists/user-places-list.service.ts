import { Injectable, inject } from '@angular/core';
import { StoreService } from 'app/core/store/store.service';
import { UtilsService } from 'app/core/utils/utils.service';

/** A place of the day that is being planned: the venue as its page handed it over. */
export interface PlannedPlace {
  id: string;
  title: string;
}

/** The user's lists of places. */
@Injectable({ providedIn: 'root' })
export class UserPlacesListService {
  private readonly store = inject(StoreService);
  private readonly utils = inject(UtilsService);

  addToDayPlanTempList(venue: PlannedPlace): void {
    const places = this.store.getObject<PlannedPlace[]>('day-plan-list') ?? [];
    if (places.some(({ id }) => id === venue.id)) {
      void this.utils.showToast('You have already added this to your plan!', 3000);
      return;
    }
    this.store.setObject('day-plan-list', [...places, venue]);
    void this.utils.showToast('Added to your day list!', 2000);
  }

  /** Makes a list of the planned places. To be written: until then the plan stays open. */
  async createDayPlan(): Promise<boolean> {
    return false;
  }
}
