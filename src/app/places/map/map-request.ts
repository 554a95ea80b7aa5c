import { environment } from 'environments/environment';

const { address, publicToken } = environment.mapbox;

/**
 * Replaces the short addresses in map styles by full ones with the access token. They look like
 * "mapbox://styles/mapbox/light-v10", "mapbox://fonts/...", "mapbox://sprites/..." or, for the map's data,
 * "mapbox://mapbox.mapbox-streets-v8". Other addresses stay as they are.
 */
export function mapRequest(url: string): { url: string } {
  const [, kind, path, query] = /^mapbox:\/\/([^/?]+)([^?]*)\??(.*)$/.exec(url) ?? [];
  if (!kind) return { url };
  const parameters = new URLSearchParams(query);
  parameters.set('access_token', publicToken);
  return { url: `${address}${pathOf(kind, path)}?${parameters}` };
}

function pathOf(kind: string, path: string): string {
  if (kind === 'styles' || kind === 'fonts') return `/${kind}/v1${path}`;
  // "/mapbox/light-v10@2x.png" is the file "sprite@2x.png" of that style.
  if (kind === 'sprites') return `/styles/v1${path.replace(/(@2x)?\.\w+$/, '/sprite$&')}`;
  return `/v4/${kind}.json`;
}
