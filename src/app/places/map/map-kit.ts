import { mapRequest } from './map-request';

const folder = new URL('assets/map', document.baseURI).href;

/** Loads the map library and its styles. Call this only when a map opens, because they are large. */
export async function loadMapKit() {
  const [kit] = await Promise.all([import('maplibre-gl'), loadStyles(`${folder}/maplibre-gl.css`)]);
  kit.setWorkerUrl(`${folder}/maplibre-gl-worker.mjs`);
  kit.setWorkerCount(1);
  kit.setMaxParallelImageRequests(1);
  return kit;
}

export type MapKit = Awaited<ReturnType<typeof loadMapKit>>;

/** Opens an empty map. Rejects without WebGL2, if the style can't be loaded, or when `giveUp` aborts. */
export async function openMap(kit: MapKit, container: HTMLElement, style: string, giveUp: AbortSignal) {
  giveUp.throwIfAborted();
  const map = new kit.Map({
    container,
    style,
    transformRequest: mapRequest,
    attributionControl: { compact: true },
    dragRotate: false,
    touchPitch: false,
  });
  map.touchZoomRotate.disableRotation();
  try {
    await new Promise((resolve, reject) => {
      map.once('style.load', resolve);
      map.once('error', ({ error }) => reject(error));
      giveUp.addEventListener('abort', reject);
    });
    return map;
  } catch (error) {
    map.remove();
    throw error;
  }
}

function loadStyles(href: string): Promise<void> {
  if (document.querySelector(`link[href="${href}"]`)) return Promise.resolve();
  const link = Object.assign(document.createElement('link'), { rel: 'stylesheet', href });
  return new Promise((resolve, reject) => {
    link.onload = () => resolve();
    link.onerror = () => {
      link.remove();
      reject(new Error('The styles of the map are missing'));
    };
    document.head.append(link);
  });
}
