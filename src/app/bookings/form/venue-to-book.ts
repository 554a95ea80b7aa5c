import { Injectable, type Signal, computed, inject } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { ApiService } from 'app/api/api.service';
import { venueToBookQuery } from 'app/api/documents/bookings';
import { orNull } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import { firstValueFrom, shareReplay, switchMap } from 'rxjs';

@Injectable({ providedIn: 'root' })
class VenueToBookService extends ApiService {
  private readonly read = new WeakSet<Entity>();

  /** Reads what the record lacks. When that fails, the given record has to do. */
  async complete(place: Entity): Promise<Entity> {
    if (this.read.has(place)) return place;
    const found = orNull(await this.ask(venueToBookQuery, { id: place.id }));
    const venue = { ...place, ...found };
    if (found) this.read.add(venue);
    return venue;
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
  const venue = computed(() => read() ?? place());
  return {
    venue,
    isWhole: computed(() => !!read()),
    /** Whether the opening hours are known, and with the place also the clock by which they are meant. */
    hasHours: computed(() => !!read() || !!(venue().openHours && venue().location)),
    /** After a failure the venue is read again. */
    whole: async () => venues.complete(await firstValueFrom(whole$)),
  };
}
