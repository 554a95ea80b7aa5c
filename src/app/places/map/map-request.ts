import { environment } from 'environments/environment';

const { address, publicToken } = environment.mapbox;

/**
 * Replaces a "mapbox://" URL from a map style by the full URL with the access token. Returns any other URL unchanged.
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
  // The map's data: "mapbox://mapbox.mapbox-streets-v8".
  return `/v4/${kind}.json`;
}
