import { setAssetPath as setKitAssetPath } from '@ionic/core/components';
import { setAssetPath } from 'ionicons/components';

/** Icons are fetched by name. Whichever of the two packages draws an icon first draws all of them. */
export function setIconPath(): void {
  const path = new URL('assets/ionicons/', document.baseURI).href;
  setAssetPath(path);
  setKitAssetPath(path);
}
