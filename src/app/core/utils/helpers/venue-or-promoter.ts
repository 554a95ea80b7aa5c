import type { Entity } from 'app/api/models/entity';
import type { Publisher } from 'app/api/models/publisher';

/** The record of a venue or a promoter. Users can follow, review and write to both. */
export type VenueOrPromoter = Entity | Publisher;

/** Whether the record is a promoter. Only promoters have a business name, though it may be empty. */
export const isPromoter = (record: VenueOrPromoter): record is Publisher => 'businessName' in record;

export const nameOf = (record?: { title?: string | null; businessName?: string | null } | null) =>
  record?.title || record?.businessName || '';
