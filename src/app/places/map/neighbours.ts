import type { Entity } from 'app/api/models/entity';

/** Maps the id of each venue with a location to all venues at its address, which no zoom can separate. */
export function neighboursById(places: Entity[]): Map<string, Entity[]> {
  const byAddress = new Map<string, Entity[]>();
  const byId = new Map<string, Entity[]>();
  for (const place of places) {
    if (!place.location) continue;
    // Five decimals are about a metre.
    const address = [place.location.lat, place.location.lon].map((degrees) => degrees.toFixed(5)).join();
    const neighbours = byAddress.get(address) ?? [];
    neighbours.push(place);
    byAddress.set(address, neighbours);
    byId.set(place.id!, neighbours);
  }
  return byId;
}
