import { Injectable, computed, inject, signal } from '@angular/core';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { GeolocationService } from 'app/location/geolocation.service';
import { mayLookForUser } from 'app/location/location-switch';
import { everything, isMidpoint } from 'app/search/places/place-search.model';
import { BehaviorSubject } from 'rxjs';

/** Stores whether the map of the places tab is open, and the tab's search. */
@Injectable({ providedIn: 'root' })
export class MapService {
  private readonly store = inject(StoreService);
  private readonly geolocation = inject(GeolocationService);

  private readonly open = new BehaviorSubject(false);
  readonly mapState$ = this.open.asObservable();

  /** The search of the places tab. The map starts with this search. */
  readonly search = signal(everything);
  /** The name of the point around which the tab searches; null or undefined if it searches a city. */
  readonly pointName = computed(() => {
    const { around } = this.search();
    return around && translate(isMidpoint(around) ? 'DISCOVER.MODALS.BETWEEN_FRIENDS.heading' : 'PLACES.mapArea');
  });

  /** Opens or closes the map. Without a value, opens the map if it is closed, and closes it if it is open. */
  toggleMap(open?: boolean): void {
    const isOpening = open === undefined && !this.open.value;
    if (isOpening) void this.findUser();
    this.open.next(open ?? isOpening);
  }

  /** Finds the user's position if the user has allowed that, and never asks for the permission. */
  private async findUser(): Promise<void> {
    const mayLook = (await mayLookForUser(this.store)) && (await this.geolocation.isGeolocationPermission());
    if (mayLook) await this.geolocation.getCurrentPosition();
  }
}
