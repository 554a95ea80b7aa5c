import { Injectable, computed, inject, signal } from '@angular/core';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { GeolocationService } from 'app/location/geolocation.service';
import { mayLookForUser } from 'app/location/location-switch';
import { everything, isMidpoint } from 'app/search/places/place-search.model';
import { BehaviorSubject } from 'rxjs';

/** Whether the places tab shows its map, and what the tab looks for. */
@Injectable({ providedIn: 'root' })
export class MapService {
  private readonly store = inject(StoreService);
  private readonly geolocation = inject(GeolocationService);

  private readonly open = new BehaviorSubject(false);
  readonly mapState$ = this.open.asObservable();

  /** What the places tab searches for. The map begins with the same search. */
  readonly search = signal(everything);
  /** What the point is called around which the tab looks, if it does. */
  readonly pointName = computed(() => {
    const { around } = this.search();
    return around && translate(isMidpoint(around) ? 'DISCOVER.MODALS.BETWEEN_FRIENDS.heading' : 'PLACES.mapArea');
  });

  /** Without a value the state is flipped, and a map that opens finds out where the user is. */
  toggleMap(open?: boolean): void {
    const isOpening = open === undefined && !this.open.value;
    if (isOpening) void this.findUser();
    this.open.next(open ?? isOpening);
  }

  /** A user who has refused isn't asked again with every map. */
  private async findUser(): Promise<void> {
    const mayLook = (await mayLookForUser(this.store)) && (await this.geolocation.isGeolocationPermission());
    if (mayLook) await this.geolocation.getCurrentPosition();
  }
}
