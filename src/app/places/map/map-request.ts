import { environment } from 'environments/environment';

const { address, publicToken } = environment.mapbox;

/**
 * Replaces a short address from a map style by the full address with the access token. Short addresses look like
 * "mapbox://styles/mapbox/light-v10", "mapbox://fonts/...", "mapbox://sprites/..." or, for the map's data,
 * "mapbox://mapbox.mapbox-streets-v8". Returns any other address unchanged.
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
  // For icons, "/mapbox/light-v10@2x.png" means the file "sprite@2x.png" of the style "light-v10".
  if (kind === 'sprites') return `/styles/v1${path.replace(/(@2x)?\.\w+$/, '/sprite$&')}`;
  return `/v4/${kind}.json`;
}
