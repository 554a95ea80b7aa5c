import type { Entity } from 'app/api/models/entity';
import type { Publisher } from 'app/api/models/publisher';

/** What reviews are about: a venue or a promoter. */
export type Reviewed = Entity | Publisher;

/** Of the two, only a promoter has a business name. */
export const isPromoter = (reviewed: Reviewed): reviewed is Publisher =>
  'businessName' in reviewed && !!reviewed.businessName;
