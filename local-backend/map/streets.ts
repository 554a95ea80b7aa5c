/*
 * Turns a city into street lines by laying a square grid over it, bending the grid with sine
 * waves, rotating it and converting kilometres to degrees. The main loop walks along the grid
 * lines in both directions and collects points while they are in a built-up area; a gap ends the
 * current street and may begin another. Random choices come from a single Chance keyed by the
 * city's title, so adding or reordering draws changes the streets.
 */
import { Chance } from '../chance.ts';
import type { City } from '../subjects/cities/demo-places.ts';
import { type Point, hills, isInside, seas } from './landscape.ts';

export interface Street {
  line: Point[];
  /** 0 for a small street, 1 for a main street, 2 for a road that leads out of the city. */
  rank: number;
  name?: string;
}

const kmPerDegree = 111.2;
/** The distance between two parallel streets, in kilometres. */
const block = 0.14;
const reach = { small: 2, main: 4.5 };

/** Generates curved streets around the districts of a city. They are the same at every start. */
export function streetsOf({ title, location, areas, streets: names }: City): Street[] {
  const choose = new Chance(`streets of ${title}`);
  const turn = choose.between(-35, 35) * (Math.PI / 180);
  const [a, b] = [choose.between(0, 6), choose.between(0, 6)];
  // A degree of longitude shrinks with the cosine of the latitude: at 60° it is 55.6 km instead of
  // 111.2.
  const widthOfDegree = kmPerDegree * Math.cos((location.lat * Math.PI) / 180);
  const quarters = areas.length ? areas.map((area) => area.location) : [location];
  const outside = [...(seas[title] ? [seas[title]] : []), ...(hills[title] ?? [])];

  // Counts the blocks on both sides of the centre. Without areas, farthest() is 0 and this gives
  // ceil(4.5 / 0.14) = 33.
  const largest = Math.ceil((reach.main + farthest()) / block);
  const streets: Street[] = [];
  for (const isAcross of [false, true]) {
    for (let i = -largest; i <= largest; i++) {
      const rank = i % 18 === 0 ? 2 : i % 6 === 0 ? 1 : 0;
      const name = rank ? choose.pick(names) : undefined;
      let line: Point[] = [];
      // The extra step at largest + 1 always fails goesOn, which stores a street that is still
      // open at the grid's edge.
      for (let j = -largest; j <= largest + 1; j++) {
        const point = isAcross ? at(j, i) : at(i, j);
        const goesOn = j <= largest && isBuilt(point, rank) && (rank > 0 || choose.chance(0.93));
        if (goesOn) line.push(point);
        else {
          if (line.length > 1) streets.push({ line, rank, name });
          line = [];
        }
      }
    }
  }
  return streets;

  // Both directions use this function, so crossing streets share exactly the same point.
  function at(i: number, j: number): Point {
    const [u, v] = [i * block, j * block];
    const x = u + 0.28 * Math.sin(v * 0.9 + a) + 0.1 * Math.sin(v * 2.3 + b);
    const y = v + 0.28 * Math.sin(u * 0.8 + b) + 0.1 * Math.sin(u * 2.1 + a);
    const [east, north] = [x * Math.cos(turn) - y * Math.sin(turn), x * Math.sin(turn) + y * Math.cos(turn)];
    return [round(location.lon + east / widthOfDegree), round(location.lat + north / kmPerDegree)];
  }

  function isBuilt(point: Point, rank: number): boolean {
    // Gives 2 km for rank 0, 4.5 km for rank 1 and 9 km for rank 2.
    const far = rank ? reach.main * rank : reach.small;
    return quarters.some((quarter) => kmTo(quarter, point) < far) && !outside.some((area) => isInside(point, area));
  }

  function kmTo({ lat, lon }: { lat: number; lon: number }, [x, y]: Point): number {
    return Math.hypot((x - lon) * widthOfDegree, (y - lat) * kmPerDegree);
  }

  function farthest(): number {
    return Math.max(...quarters.map((quarter) => kmTo(quarter, [location.lon, location.lat])));
  }
}

/**
 * Five decimals keep points to about a metre.
 */
const round = (degrees: number) => Math.round(degrees * 1e5) / 1e5;
