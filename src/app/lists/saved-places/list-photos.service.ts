import { Injectable, inject, signal } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { updatePlaceCollectionEntityMutation, updatePlaceCollectionMutation } from 'app/api/documents/lists';
import type { PlaceCollection, PlaceCollectionEntity } from 'app/api/models/place-collection';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PhotoUploadService } from 'app/core/utils/photo-upload.service';

const folder = 'zelk-lists';

/** Changes the photo of a list, or of one of its places. The list's cover and each place have their own instance. */
@Injectable()
export class ListPhotosService extends ApiService {
  private readonly feedback = inject(FeedbackService);
  private readonly uploadService = inject(PhotoUploadService);

  readonly isUploading = signal(false);

  /**
   * Lets the user choose a new photo for `place` or, without `place`, a new cover for the list. Returns the photo's
   * file name once the photo can be shown, or null if nothing has changed. Shows a toast after a failure.
   */
  async uploadImage(list: PlaceCollection, place?: PlaceCollectionEntity): Promise<string | null> {
    if (this.isUploading()) return null;
    this.isUploading.set(true);
    const name = await this.replace(list, place);
    this.isUploading.set(false);
    return name;
  }

  private async replace(list: PlaceCollection, place?: PlaceCollectionEntity): Promise<string | null> {
    const name = await this.uploadService.initPhotoUploadProcess(folder, 'list', list.id!);
    if (!name) return null;
    const replaced = place ? place.images?.[0] : list.headerImg;
    const write = () => this.write(name, list, place);
    if (await this.uploadService.putIntoRecord(folder, name, replaced, write)) return name;
    void this.feedback.showToast(translate('TOAST.ERRORS.changeList'), { duration: 2500 });
    return null;
  }

  private write(name: string, list: PlaceCollection, place?: PlaceCollectionEntity): Promise<unknown> {
    const [document, input] = place
      ? [updatePlaceCollectionEntityMutation, { id: place.id, images: [name] }]
      : [updatePlaceCollectionMutation, { id: list.id, headerImg: name }];
    return this.ask(document, { input }, 'user');
  }
}
