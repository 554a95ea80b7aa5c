import type { Entity } from 'app/api/models/entity';

/** By each venue's id, all venues at its address: no zoom tells them apart. Those without a location are left out. */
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
