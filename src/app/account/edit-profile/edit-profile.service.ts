import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getUserByUsernameQuery } from 'app/api/documents/users';
import { ErrorType, isFailure } from 'app/api/error-type';
import { pause, tryThreeTimes } from 'app/api/look-again';
import type { PagedList } from 'app/api/models/paged-list';
import type { User } from 'app/api/models/user';
import { UserService } from 'app/auth/user.service';
import type { Photo } from 'app/core/device/photo-library';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { validURL } from 'app/core/utils/helpers/text';
import { PhotoUploadService } from 'app/core/utils/photo-upload.service';
import { firstValueFrom } from 'rxjs';

const folder = 'profile-pictures';

/** The user's own photo, and the name that nobody else has. */
@Injectable({ providedIn: 'root' })
export class EditProfileService extends ApiService {
  private readonly feedback = inject(FeedbackService);
  private readonly photos = inject(PhotoUploadService);
  private readonly store = inject(StoreService);
  private readonly users = inject(UserService);

  /** Null when the user cancels. */
  openLibrary(): Promise<Photo | null> {
    return this.photos.choose();
  }

  /** Makes the photo the user's picture. Answers with its name, or null; the user hears of both. */
  async uploadImage(photo: Photo): Promise<string | null> {
    const before = this.store.getObject('currentUser');
    const name = `${Date.now()}-profile.${photo.format ?? ''}`;
    try {
      await this.photos.store(folder, name, photo);
    } catch (error) {
      console.error(error);
      return this.tellFailed();
    }
    // So long the storage takes to make the smaller sizes.
    await pause(1);
    const user = this.store.getObject('currentUser');
    // Somebody else may have signed in during a long upload.
    if (!user || user.id !== before?.id) return null;

    const write = () => firstValueFrom(this.users.updateUserInDb$({ profilePicture: name }));
    const answer = await tryThreeTimes(write, (result) => result !== ErrorType.NETWORK);
    if (!answer || isFailure(answer)) {
      // Without an answer the record may name the new photo all the same.
      if (answer !== ErrorType.NETWORK) void this.deleteProfilePicture(name);
      return this.tellFailed();
    }
    void this.feedback.showToast('Your profile picture was updated', { duration: 2000 });
    const replaced = user.profilePicture;
    // A picture of the provider that the user signed up with isn't in our storage.
    if (replaced && !validURL(replaced)) void this.deleteProfilePicture(replaced);
    return name;
  }

  deleteProfilePicture(name: string): Promise<boolean> {
    return this.photos.delete(folder, name);
  }

  /** False also when nobody can tell. */
  async isUsernameFree(username: string): Promise<boolean> {
    const found = await this.ask<PagedList<User>>(getUserByUsernameQuery, { username }, 'getUserByUsername', 'guest');
    const id = this.store.getObject('currentUser')?.id;
    return !isFailure(found) && found.items.every((user) => user.id === id);
  }

  private tellFailed(): null {
    const message = 'Unable to upload this picture at the moment!';
    void this.feedback.showToast(message, { duration: 2000, header: 'Whoops!' });
    return null;
  }
}
