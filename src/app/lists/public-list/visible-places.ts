import { RecordStatus } from 'app/api/enums/app-enums';
import type { Entity } from 'app/api/models/entity';
import type { PlaceCollection, PlaceCollectionEntity } from 'app/api/models/place-collection';

export type VisiblePlace = PlaceCollectionEntity & { entity: Entity };

/** The places of a list that other users see: only active venues. */
export const visiblePlaces = ({ collectionLink }: PlaceCollection): VisiblePlace[] =>
  collectionLink?.items.filter((place): place is VisiblePlace => place.entity?.status === RecordStatus.ACTIVE) ?? [];
