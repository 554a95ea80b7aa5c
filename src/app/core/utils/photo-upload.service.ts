import { Injectable, inject } from '@angular/core';
import { ErrorType, isFailure } from 'app/api/error-type';
import { deleteFile, storeFile } from 'app/api/file-storage';
import { waitFor, tryThreeTimes } from 'app/api/retries';
import { type Photo, choosePhoto } from '../device/photo-library';
import { isNative } from '../device/platform';
import { translate } from '../language/texts';
import { PermissionsService } from '../permissions/permissions.service';
import { FeedbackService } from './feedback.service';
import { validURL } from './helpers/text';
import { UnusablePhoto, redrawnPhoto } from './redrawn-photo';

/** The way of a photo: chosen from the user's library, stored as a file, put into the record that shows it. */
@Injectable({ providedIn: 'root' })
export class PhotoUploadService {
  private readonly feedback = inject(FeedbackService);
  private readonly permissions = inject(PermissionsService);

  /** Lets the user choose a photo and stores it. Answers with its name, or null; the user hears of a failure. */
  async initPhotoUploadProcess(folder: string, kind: string, id: string): Promise<string | null> {
    const photo = await this.choose();
    if (!photo) return null;
    const name = `${Date.now()}-${kind}-${id}.jpeg`;
    try {
      await this.store(folder, name, photo);
      return name;
    } catch (error) {
      console.error(error);
      const message = (error as Partial<Error>).message || translate('IMAGE.uploadError');
      void this.feedback.showToast(message, { duration: 2000, header: translate('IMAGE.uploadErrorTitle') });
      return null;
    }
  }

  /** Null when the user cancels, or has refused the app their photos: then they are offered the phone's settings. */
  async choose(): Promise<Photo | null> {
    // A browser needs no permission for its file dialog, which opens only right after a tap.
    if (isNative && (await this.permissions.checkPermissions('photos')) === 'denied') {
      await this.permissions.openPermissionsAlert('photos');
      return null;
    }
    return choosePhoto().catch((reason: unknown) => {
      console.info('No photo was chosen', reason);
      return null;
    });
  }

  /** Everybody can read the file, so only the picture itself is in it. It is a JPEG. */
  async store(folder: string, name: string, { address }: Photo): Promise<void> {
    await storeFile(folder, name, await redrawnPhoto(await read(address)));
  }

  /**
   * Lets `write` put the name of a stored photo into its record, in place of another. Tells whether it stands there;
   * the file that no record names any more goes.
   */
  async putIntoRecord(
    folder: string,
    name: string,
    replaced: string | null | undefined,
    write: () => Promise<unknown>,
  ): Promise<boolean> {
    // So long the storage takes to make the smaller sizes.
    await waitFor(1000);
    const answer = await tryThreeTimes(write, (result) => result !== ErrorType.NETWORK);
    if (isFailure(answer)) {
      // Without an answer the record may name the new photo all the same.
      if (answer === ErrorType.ERROR) void this.delete(folder, name);
      return false;
    }
    // A full address leads out of our storage.
    if (replaced && !validURL(replaced)) void this.delete(folder, replaced);
    return true;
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

/** The photo is on the phone: no connection is needed. */
async function read(address: string): Promise<Blob> {
  const response = await fetch(address).catch(() => null);
  if (!response?.ok) throw new UnusablePhoto('unreadable');
  return response.blob();
}
