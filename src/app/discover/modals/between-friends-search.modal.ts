import { Component } from '@angular/core';
import type { City, CityArea } from 'app/api/models/city';
import type { UserPosition } from 'app/location/city.model';

export interface BetweenFriendsResult {
  locations: (City | CityArea)[] | null;
  userLocation?: UserPosition;
  /** The title of a category. */
  category?: string;
}

/** Asks where the user's friends are. Answers a `BetweenFriendsResult`. */
@Component({ selector: 'between-friends-search-modal', template: '' })
export class BetweenFriendsSearchModalComponent {}
