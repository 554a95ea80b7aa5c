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
  const { results } = await library.chooseFromGallery({ quality: 80, presentationStyle: 'popover' });
  const photo = results.at(0);
  return photo?.webPath ? { address: photo.webPath } : null;
}
