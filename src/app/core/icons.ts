import { setAssetPath } from '@ionic/core/components';
import { addIcons } from 'ionicons';
import * as startIcons from './start-icons';

/**
 * Adds the icons of the first pages, which are part of the app's code. All others are fetched by name, each with a
 * request of its own.
 */
export function setIcons(): void {
  setAssetPath(new URL('assets/ionicons/', document.baseURI).href);
  addIcons(startIcons);
}
