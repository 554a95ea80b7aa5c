/**
 * Builds a map style in which the layers other than the background draw from one GeoJSON source
 * and pick their features by the property `kind`. The chosen look supplies the colours, and two
 * helpers produce the repetitive street and label layers. Streets are also split by `rank`, so the
 * data must carry `kind`, `rank` and `title`.
 */
const looks = {
  light: {
    land: '#f4f3ef',
    sea: '#c5dbe6',
    hill: '#dbe6d0',
    street: '#ffffff',
    edge: '#e3e0d8',
    text: '#6c6f78',
    halo: '#f4f3ef',
  },
  dark: {
    land: '#1b1d22',
    sea: '#0d2433',
    hill: '#1b2a22',
    street: '#353841',
    edge: '#24262c',
    text: '#a3a7b2',
    halo: '#1b1d22',
  },
};

export type Look = keyof typeof looks;

/** Returns the map's style. `data` is the URL of the GeoJSON data. */
export function mapStyle(look: Look, data: string) {
  const colors = looks[look];
  const kind = (name: string) => ['==', ['get', 'kind'], name];
  // Widths are in pixels: `from` applies at zoom 10 and `to` at zoom 17, even where minzoom hides
  // the street until later.
  const streets = [
    { rank: 0, minzoom: 12, from: 0.4, to: 9 },
    { rank: 1, minzoom: 10, from: 0.8, to: 15 },
    { rank: 2, minzoom: 8, from: 1.6, to: 20 },
  ];
  // The edge is the same line made wider by `extra`. At zoom 17 a small street is 9 wide and its
  // edge 11, which leaves 1 pixel on both sides.
  const line = (id: string, { rank, minzoom, from, to }: (typeof streets)[number], color: string, extra: number) => ({
    id: `${id}-${rank}`,
    type: 'line',
    source: 'land',
    minzoom,
    filter: ['all', kind('street'), ['==', ['get', 'rank'], rank]],
    layout: { 'line-cap': 'round', 'line-join': 'round' },
    paint: {
      'line-color': color,
      'line-width': ['interpolate', ['exponential', 1.5], ['zoom'], 10, from + extra / 2, 17, to + extra],
    },
  });
  // `layout` is spread last, so a caller can override the shared text settings.
  const text = (id: string, name: string, size: number, zooms: object, layout: object) => ({
    id,
    type: 'symbol',
    source: 'land',
    ...zooms,
    filter: kind(name),
    layout: { 'text-field': ['get', 'title'], 'text-size': size, 'text-font': ['quillmere'], ...layout },
    paint: { 'text-color': colors.text, 'text-halo-color': colors.halo, 'text-halo-width': 1.5 },
  });

  // Later layers cover earlier ones. The edges of all ranks come before the street surfaces, so no
  // edge cuts across a junction. City names give way to quarter names at zoom 11.5.
  return {
    version: 8,
    name: look,
    sources: { land: { type: 'geojson', data, tolerance: 0.2 } },
    layers: [
      { id: 'background', type: 'background', paint: { 'background-color': colors.land } },
      { id: 'hills', type: 'fill', source: 'land', filter: kind('hill'), paint: { 'fill-color': colors.hill } },
      { id: 'sea', type: 'fill', source: 'land', filter: kind('sea'), paint: { 'fill-color': colors.sea } },
      {
        id: 'rivers',
        type: 'line',
        source: 'land',
        filter: kind('river'),
        layout: { 'line-cap': 'round', 'line-join': 'round' },
        paint: {
          'line-color': colors.sea,
          'line-width': ['interpolate', ['exponential', 2], ['zoom'], 9, 2, 16, 90],
        },
      },
      ...streets.map((street) => line('edge', street, colors.edge, 2)),
      ...streets.map((street) => line('street', street, colors.street, 0)),
      text('street-names', 'street', 11, { minzoom: 14 }, { 'symbol-placement': 'line', 'symbol-spacing': 400 }),
      text('quarters', 'quarter', 13, { minzoom: 11.5, maxzoom: 16 }, {}),
      text('cities', 'city', 17, { maxzoom: 11.5 }, {}),
    ],
  };
}
