import { Injectable, type Signal, computed, inject } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ApiService } from 'app/api/api.service';
import { venueToBookQuery } from 'app/api/documents/bookings';
import { orNull } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import { firstValueFrom, shareReplay, switchMap } from 'rxjs';

@Injectable({ providedIn: 'root' })
class VenueToBookService extends ApiService {
  /** The given record has to do when the venue can't be read. */
  async complete(place: Entity): Promise<Entity> {
    return { ...place, ...orNull(await this.ask<Entity | null>(venueToBookQuery, { id: place.id }, 'getEntity')) };
  }
}

/**
 * The venue of a booking screen. Most lists that open one know only half of what it needs, so it is read once more:
 * `venue` shows what is known so far, and `whole` waits for all of it.
 */
export function injectVenueToBook(place: Signal<Entity>) {
  const venues = inject(VenueToBookService);
  const whole$ = toObservable(place).pipe(
    switchMap((given) => venues.complete(given)),
    shareReplay(1),
  );
  const read = toSignal(whole$);
  return {
    venue: computed(() => read() ?? place()),
    isWhole: computed(() => !!read()),
    /** Without the name of its account the venue can't be booked, so after a failure it is read again. */
    async whole(): Promise<Entity> {
      const venue = await firstValueFrom(whole$);
      return venue.publisher?.cognitoUsername ? venue : venues.complete(venue);
    },
  };
}
