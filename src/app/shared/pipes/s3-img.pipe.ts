import { Pipe, type PipeTransform } from '@angular/core';
import { pictureAddress } from '../media/media-address';

/** The address of a stored picture: `venue.logo | s3Img: 'logo' : 100`. */
@Pipe({ name: 's3Img' })
export class S3ImgPipe implements PipeTransform {
  readonly transform = pictureAddress;
}
