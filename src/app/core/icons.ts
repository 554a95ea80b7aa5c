import { setAssetPath } from '@ionic/core/components';
import { addIcons } from 'ionicons';
import * as startIcons from './start-icons';

/**
 * Registers the icons of the first pages, which are bundled with the app's code. Every other icon is a file that Ionic
 * requests by its name.
 */
export function setIcons(): void {
  setAssetPath(new URL('assets/ionicons/', document.baseURI).href);
  addIcons(startIcons);
}
