import { Injectable } from '@angular/core';
import type { PlaceCollection, PlaceCollectionEntity } from 'app/api/models/place-collection';

/** The photos that members give to a list and to its places. */
@Injectable({ providedIn: 'root' })
export class ListPhotosService {
  /** Lets the user choose the list's cover, or the photo of one of its places. Null when nothing has changed. */
  async uploadImage(_list: PlaceCollection, _place?: PlaceCollectionEntity): Promise<string | null> {
    return null;
  }
}
