import type { Entity } from 'app/api/models/entity';
import type { FeatureCollection, Point } from 'geojson';
import type { LayerSpecification, SourceSpecification } from 'maplibre-gl';

export const source = 'places';
export const circles = 'place-clusters';

export const clusteredSource: SourceSpecification = {
  type: 'geojson',
  data: { type: 'FeatureCollection', features: [] },
  cluster: true,
  clusterRadius: 80,
  clusterMaxZoom: 14,
  tolerance: 0.9,
};

/** How many venues a cluster has at least, and the radius and opacity of its circle from that number on. */
const sizes = [
  [20, 30, 0.7],
  [30, 30, 0.65],
  [50, 40, 0.6],
  [80, 40, 0.55],
  [100, 50, 0.5],
  [200, 55, 0.5],
  [300, 60, 0.5],
];

/** Circles with the number of venues inside. */
export function clusterLayers(isDark: boolean): LayerSpecification[] {
  const [ink, paper] = isDark ? ['#FFFFFF', '#000000'] : ['#000000', '#FFFFFF'];
  const isCluster: ['has', string] = ['has', 'point_count'];
  return [
    {
      id: circles,
      type: 'circle',
      source,
      filter: isCluster,
      paint: {
        'circle-color': ink,
        'circle-radius': ['step', ['get', 'point_count'], 20, ...sizes.flatMap(([from, radius]) => [from, radius])],
        'circle-opacity': [
          'step',
          ['get', 'point_count'],
          0.7,
          ...sizes.flatMap(([from, , opacity]) => [from, opacity]),
        ],
        'circle-stroke-color': paper,
        'circle-stroke-width': 2,
      },
    },
    {
      id: 'place-counters',
      type: 'symbol',
      source,
      filter: isCluster,
      layout: {
        'text-field': '{point_count_abbreviated}',
        'text-size': 14,
        'text-font': ['quillmere'],
        'text-allow-overlap': true,
      },
      paint: { 'text-color': paper },
    },
  ];
}

/** A venue without a location is left out. */
export function placePoints(places: Entity[]): FeatureCollection<Point, { id: string }> {
  return {
    type: 'FeatureCollection',
    features: places.flatMap(({ id, location }) =>
      location
        ? {
            type: 'Feature',
            geometry: { type: 'Point', coordinates: [location.lon, location.lat] },
            properties: { id: id! },
          }
        : [],
    ),
  };
}
