import { Injectable, inject, signal } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getUserByUsernameQuery } from 'app/api/documents/users';
import { ErrorType, isFailure } from 'app/api/error-type';
import { UserService } from 'app/auth/user.service';
import type { Photo } from 'app/core/device/photo-library';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PhotoUploadService } from 'app/core/utils/photo-upload.service';
import { UnusablePhoto } from 'app/core/utils/redrawn-photo';
import { firstValueFrom } from 'rxjs';

const folder = 'profile-pictures';

/** Uploads the user's photo, and finds out whether a user name is free. */
@Injectable({ providedIn: 'root' })
export class EditProfileService extends ApiService {
  private readonly feedback = inject(FeedbackService);
  private readonly photos = inject(PhotoUploadService);
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);

  private readonly uploads = signal(false);
  /**
   * Whether a photo is being uploaded. If the user closes the editor, the upload continues, and the editor shows it
   * when opened again.
   */
  readonly isUploading = this.uploads.asReadonly();

  /** Lets the user choose a photo. Null if they cancel. */
  openLibrary(): Promise<Photo | null> {
    return this.photos.choose();
  }

  /**
   * Uploads a photo as the user's profile picture, and shows a toast. Resolves to the file's name, or null after a
   * failure.
   */
  async uploadImage(photo: Photo): Promise<string | null> {
    const user = this.store.getObject('currentUser');
    const isSignedIn = () => this.store.getObject('currentUser')?.id === user?.id;
    const name = `${Date.now()}-profile.jpeg`;
    const write = async () => {
      // Another user may have signed in during a long upload, and must not get this photo.
      if (!isSignedIn()) return ErrorType.ERROR;
      return (await firstValueFrom(this.users.updateUserInDb$({ profilePicture: name }))) ?? ErrorType.ERROR;
    };
    let isSaved = false;
    let problem = translate('PROFILE.EDIT.photoError');
    this.uploads.set(true);
    try {
      await this.photos.store(folder, name, photo);
      isSaved = await this.photos.putIntoRecord(folder, name, user?.profilePicture, write);
    } catch (error) {
      console.error(error);
      if (error instanceof UnusablePhoto) problem = error.message;
    }
    this.uploads.set(false);
    if (!isSignedIn()) return null;
    const [message, header] = isSaved
      ? [translate('PROFILE.EDIT.photoSaved')]
      : [problem, translate('PROFILE.EDIT.photoErrorTitle')];
    void this.feedback.showToast(message, { duration: 2000, header });
    return isSaved ? name : null;
  }

  /** Whether no other user has this name. False also if the request fails. */
  async isUsernameFree(username: string): Promise<boolean> {
    const found = await this.ask(getUserByUsernameQuery, { username }, 'guest');
    const id = this.store.getObject('currentUser')?.id;
    return !isFailure(found) && found.items.every((user) => user.id === id);
  }
}
