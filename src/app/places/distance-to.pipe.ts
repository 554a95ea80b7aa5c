/*
 * Turns a venue, or an item that wraps one as its entity, into a text with the distance from the
 * user's position, and gives null without an item or outside the user's surroundings.
 */
import { Pipe, type PipeTransform, inject } from '@angular/core';
import type { Location } from 'app/api/models/location';
import { firstNotNull } from 'app/core/first-not-null';
import { injectTranslate } from 'app/core/language/translate';
import { StoreService } from 'app/core/store/store.service';
import { isAroundMe } from 'app/location/city.model';
import { distanceText } from './distance-to';

interface Placed {
  location?: Location | null;
}

/** How far the user is from a venue, while the app shows the user's surroundings: `place | distanceTo | async`. */
@Pipe({ name: 'distanceTo' })
export class DistanceToPipe implements PipeTransform {
  private readonly store = inject(StoreService);
  private readonly translate = injectTranslate();

  async transform(item: (Placed & { entity?: Placed | null }) | null | undefined): Promise<string | null> {
    if (!item) return null;
    // The promise stays pending until the store has a position, so the template shows nothing
    // before that.
    const position = await firstNotNull(this.store.object$('position'));
    // The city is read after the wait, so that the city active by then decides.
    if (!isAroundMe(this.store.getObject('city'))) return null;
    const kmAway = this.translate('COMMON.km-away');
    return distanceText(position, item.location ?? item.entity?.location, kmAway);
  }
}
