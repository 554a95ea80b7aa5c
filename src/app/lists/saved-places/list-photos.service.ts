import { Injectable, inject, signal } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { updatePlaceCollectionEntityMutation, updatePlaceCollectionMutation } from 'app/api/documents/lists';
import type { PlaceCollection, PlaceCollectionEntity } from 'app/api/models/place-collection';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PhotoUploadService } from 'app/core/utils/photo-upload.service';

const folder = 'zelk-lists';

/** The photo that members give to a list, or to one of its places: each has a service of its own. */
@Injectable()
export class ListPhotosService extends ApiService {
  private readonly feedback = inject(FeedbackService);
  private readonly uploadService = inject(PhotoUploadService);

  readonly isUploading = signal(false);

  /**
   * Lets the user choose the list's cover, or the photo of one of its places. Answers when the photo can be shown;
   * null when nothing has changed, which the user knows then.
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
