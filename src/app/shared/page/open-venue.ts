import { inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import type { Entity } from 'app/api/models/entity';
import { StoreService } from 'app/core/store/store.service';
import { stackPage } from './stack-page';

/**
 * Returns a function that opens a venue's page. The page shows the given record until it has loaded the full one. Set
 * `isStacked` if the same venue's page may already be open below it in the navigation stack.
 */
export function injectOpenVenue({ isStacked = false } = {}): (venue: Entity) => Promise<boolean> {
  const store = inject(StoreService);
  const navigation = inject(NavController);
  const router = inject(Router);
  return (venue) => {
    store.setObject('currentEntity', venue);
    return navigation.navigateForward(['place', venue.id, ...(isStacked ? [stackPage(router)] : [])]);
  };
}
