import { setAssetPath as setKitAssetPath } from '@ionic/core/components';
import { addIcons } from 'ionicons';
import { setAssetPath } from 'ionicons/components';
import * as startIcons from './start-icons';

/**
 * Icons are fetched by name, each with a request of its own; those of the first pages come with the app.
 * Whichever of the two packages draws an icon first draws all of them.
 */
export function setIcons(): void {
  const path = new URL('assets/ionicons/', document.baseURI).href;
  setAssetPath(path);
  setKitAssetPath(path);
  addIcons(startIcons);
}
