import { ItemType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Publisher } from 'app/api/models/publisher';

/** The promoter who organises the event. Null if the venue organises the event itself. */
export const promoterOf = ({ ownerType, publisher }: AnyEvent): Publisher | null =>
  (ownerType === ItemType.PROMOTER && publisher) || null;
