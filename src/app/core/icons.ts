import { setAssetPath } from '@ionic/core/components';
import { addIcons } from 'ionicons';
import * as startIcons from './start-icons';

/** Icons are fetched by name, each with a request of its own; those of the first pages come with the app. */
export function setIcons(): void {
  setAssetPath(new URL('assets/ionicons/', document.baseURI).href);
  addIcons(startIcons);
}
