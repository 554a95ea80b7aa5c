import { environment } from 'environments/environment';

const { address, publicToken } = environment.mapbox;

/**
 * Styles name the map service's files in short: "mapbox://styles/mapbox/light-v10", "mapbox://fonts/...",
 * "mapbox://sprites/..." and, for what is drawn, "mapbox://mapbox.mapbox-streets-v8". Other addresses pass unchanged.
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
