import { Injectable, inject } from '@angular/core';
import { ErrorType, isFailure } from 'app/api/error-type';
import { deleteFile, storeFile } from 'app/api/file-storage';
import { tryThreeTimes, waitFor } from 'app/api/retries';
import { type Photo, choosePhoto } from '../device/photo-library';
import { isNative } from '../device/platform';
import { translate } from '../language/texts';
import { PermissionsService } from '../permissions/permissions.service';
import { FeedbackService } from './feedback.service';
import { validURL } from './helpers/text';
import { UnusablePhoto, redrawnPhoto } from './redrawn-photo';

/** Lets the user choose a photo, stores it as a file, and saves the file's name in a record, such as the user's. */
@Injectable({ providedIn: 'root' })
export class PhotoUploadService {
  private readonly feedback = inject(FeedbackService);
  private readonly permissions = inject(PermissionsService);

  /**
   * Lets the user choose a photo and stores it. Returns its name, or null if the user cancels or the upload fails.
   * After a failure, the user sees a toast.
   */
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

  /**
   * Lets the user choose a photo. Returns null if they cancel. Also returns null if they have refused the app access to
   * their photos; an alert then offers to open the phone's settings.
   */
  async choose(): Promise<Photo | null> {
    // Browsers need no permission for their file dialog. Don't wait for a check, since the dialog opens only right
    // after a tap.
    if (isNative && (await this.permissions.checkPermissions('photos')) === 'denied') {
      await this.permissions.openPermissionsAlert('photos');
      return null;
    }
    return choosePhoto().catch((reason: unknown) => {
      console.info('No photo was chosen', reason);
      return null;
    });
  }

  /**
   * Stores a photo as a JPEG file. The file is public, so it contains only the picture, without the camera's
   * metadata.
   */
  async store(folder: string, name: string, { address }: Photo): Promise<void> {
    await storeFile(folder, name, await redrawnPhoto(await read(address)));
  }

  /**
   * Saves the new photo's name in the record by calling `write`, and returns whether that worked. Then deletes the old
   * photo (`replaced`) or, if the backend refused the change, the new one.
   */
  async putIntoRecord(
    folder: string,
    name: string,
    replaced: string | null | undefined,
    write: () => Promise<unknown>,
  ): Promise<boolean> {
    // Give the storage time to create the smaller sizes of the photo.
    await waitFor(1000);
    const answer = await tryThreeTimes(write, (result) => result !== ErrorType.NETWORK);
    if (isFailure(answer)) {
      // Delete the new photo only if the backend refused the change. If the response was lost, the record may already
      // use the photo.
      if (answer === ErrorType.ERROR) void this.delete(folder, name);
      return false;
    }
    // An old photo that is saved as a URL, not as a file name, is on another server and can't be deleted here.
    if (replaced && !validURL(replaced)) void this.delete(folder, replaced);
    return true;
  }

  /** Deletes a file, and returns whether that worked. */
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

/**
 * Reads the chosen photo from the device. This needs no connection, so a failure means that the photo is unreadable.
 */
async function read(address: string): Promise<Blob> {
  const response = await fetch(address).catch(() => null);
  if (!response?.ok) throw new UnusablePhoto('unreadable');
  return response.blob();
}
