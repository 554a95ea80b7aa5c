import { Camera } from '@capacitor/camera';
import { phonePlugin } from './played-phone';

const library = phonePlugin('Camera', Camera);

export interface Photo {
  /** The address at which the web view can load the photo. */
  address: string;
}

export const photosPermission = async () => (await library.checkPermissions()).photos;

/** Lets the user choose a photo; a browser shows its file dialog. Rejects if the user cancels. */
export async function choosePhoto(): Promise<Photo | null> {
  // iPhone users can swipe a "popover" down. The plugin doesn't notice that, and never opens the library again.
  const { results } = await library.chooseFromGallery({ quality: 80, presentationStyle: 'fullscreen' });
  const photo = results.at(0);
  return photo?.webPath ? { address: photo.webPath } : null;
}
