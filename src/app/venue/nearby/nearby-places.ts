import { ErrorType, isFailure } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import type { ListedPlace } from 'app/search/places/listed-place';
import { type PlaceSearchInputs, sortBy } from 'app/search/places/place-search.model';
import type { PlacesService } from 'app/search/places/places.service';

const placesShown = 5;

/**
 * The nearest venues, without the venue itself and those already shown. Resolves to "NETWORK" if the connection fails,
 * and to an empty list after any other failure.
 */
export async function nearbyPlaces(
  places: PlacesService,
  inputs: PlaceSearchInputs,
  venueId: string | null | undefined,
  shown: Entity[],
): Promise<ListedPlace[] | ErrorType> {
  const found = await places.searchForPlaces(inputs, sortBy('location'), null, placesShown + shown.length, true);
  if (found === ErrorType.NETWORK) return found;
  if (!found || isFailure(found)) return [];
  const known = [venueId, ...shown.map(({ id }) => id)];
  return found.items.filter(({ id }) => !known.includes(id));
}
