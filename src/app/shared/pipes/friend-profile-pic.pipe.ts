import { Pipe, type PipeTransform } from '@angular/core';
import { pictureAddress } from '../media/media-address';

/** The address of a user's picture: `user.profilePicture | freindProfilePic: 100`. */
@Pipe({ name: 'freindProfilePic' })
export class FriendProfilePicPipe implements PipeTransform {
  transform(picture: string | null | undefined, size = 400): string | null {
    return pictureAddress(picture, 'profile-pictures', size);
  }
}
