import { Injectable, inject } from '@angular/core';
import { deleteFile, storeFile } from 'app/api/file-storage';
import { reach } from 'app/api/reach';
import { choosePhoto } from '../device/photo-library';
import { FeedbackService } from './feedback.service';

/** The way of a photo from the user's library into the file storage. */
@Injectable({ providedIn: 'root' })
export class PhotoUploadService {
  private readonly feedback = inject(FeedbackService);

  /** The name of the new file, which tells what it belongs to; null when there is none. The user hears of a failure. */
  async initPhotoUploadProcess(folder: string, kind: string, id: string): Promise<string | null> {
    const photo = await choosePhoto().catch((reason: unknown) => console.info('No photo was chosen', reason));
    if (!photo) return null;
    const format = photo.format || 'jpg';
    const name = `${Date.now()}-${kind}-${id}.${format}`;
    try {
      await storeFile(folder, name, new Blob([await read(photo.address)], { type: `image/${format}` }));
      return name;
    } catch (error) {
      console.error(error);
      const message = (error as Partial<Error>).message || 'Unable to upload this photo at the moment!';
      void this.feedback.showToast(message, { duration: 2000, header: 'Upload Error!' });
      return null;
    }
  }

  /** Tells whether the file is gone. */
  async delete(folder: string, name: string): Promise<boolean> {
    try {
      await deleteFile(folder, name);
      return true;
    } catch (error) {
      console.error(error);
      return false;
    }
  }
}

function read(address: string): Promise<Blob> {
  return reach(async () => {
    const response = await fetch(address);
    if (!response.ok) throw new Error(response.statusText);
    return response.blob();
  });
}
