import { inject, signal } from '@angular/core';
import type { PlaceCollection, PlaceCollectionEntity } from 'app/api/models/place-collection';
import { ListPhotosService } from '../photos/list-photos.service';

/** Lets the user give the list, or one of its places, a new photo; one at a time. */
export function injectNewPhoto() {
  const photos = inject(ListPhotosService);
  const isComing = signal(false);

  return {
    isComing: isComing.asReadonly(),
    /** Answers with its name, null when nothing has changed. */
    async choose(list: PlaceCollection, place?: PlaceCollectionEntity): Promise<string | null> {
      if (isComing()) return null;
      isComing.set(true);
      const name = await photos.uploadImage(list, place);
      isComing.set(false);
      return name;
    },
  };
}
