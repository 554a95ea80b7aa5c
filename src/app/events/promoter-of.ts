import { ItemType } from 'app/api/enums/app-enums';
import type { Publisher } from 'app/api/models/publisher';
import type { AnyEvent } from './any-event';

/** Whose event it is when it isn't its venue's own. */
export const promoterOf = ({ ownerType, publisher }: AnyEvent): Publisher | null =>
  (ownerType === ItemType.PROMOTER && publisher) || null;
