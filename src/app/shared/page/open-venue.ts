import { inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { Entity } from 'app/api/models/entity';
import { StoreService } from 'app/core/store/store.service';
import type { stackPage } from './stack-page';

type StackPage = ReturnType<typeof stackPage>;

/**
 * Returns a function that opens a venue's page. The page shows the given record until it has loaded the full one.
 * Pass `stackPage(router)` if the same venue's page may already be open in the navigation stack.
 */
export function injectOpenVenue(): (venue: Entity, stack?: StackPage) => Promise<boolean> {
  const store = inject(StoreService);
  const navigation = inject(NavController);
  return (venue, stack) => {
    store.setObject('currentEntity', venue);
    return navigation.navigateForward(['place', venue.id, ...(stack ? [stack] : [])]);
  };
}
