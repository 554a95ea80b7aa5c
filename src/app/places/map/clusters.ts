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

/** For each size of cluster: the smallest number of venues, the circle's radius in pixels, and its opacity. */
const sizes = [
  [20, 30, 0.7],
  [30, 30, 0.65],
  [50, 40, 0.6],
  [80, 40, 0.55],
  [100, 50, 0.5],
  [200, 55, 0.5],
  [300, 60, 0.5],
];

/** The map layers for clusters: circles with the number of venues inside. */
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

/** The venues as points for the map. Those without a location are left out. */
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
