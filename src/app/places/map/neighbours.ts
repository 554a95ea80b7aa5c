import type { Entity } from 'app/api/models/entity';

/**
 * Maps the id of each venue to all venues at the same address. No zoom level could separate their markers. Leaves out
 * venues without a location.
 */
export function neighboursById(places: Entity[]): Map<string, Entity[]> {
  const byAddress = new Map<string, Entity[]>();
  const byId = new Map<string, Entity[]>();
  for (const place of places) {
    if (!place.location) continue;
    // Five decimals are about a metre: venues that are closer together count as one address.
    const address = [place.location.lat, place.location.lon].map((degrees) => degrees.toFixed(5)).join();
    const neighbours = byAddress.get(address) ?? [];
    neighbours.push(place);
    byAddress.set(address, neighbours);
    byId.set(place.id!, neighbours);
  }
  return byId;
}
