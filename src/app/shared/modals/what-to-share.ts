import { nameOf } from 'app/core/utils/helpers/venue-or-promoter';
import type { ShareLinkType, SharedItem } from 'app/core/utils/share-link';

export type OptionsType = 'ENTITY' | 'PUBLISHER' | 'EVENT' | 'REPEAT';

/** A venue, which has a `title`, or a promoter, which has a `businessName` instead. */
export type OptionsParent = SharedItem & { businessName?: string | null };

/**
 * For each kind of page that the user can share: the name under which shares are counted, and the type of the link.
 * Single and repeating events have the same link type, since the link itself says whether the event repeats.
 */
const kinds: Record<OptionsType, { countedAs: string; link: ShareLinkType }> = {
  ENTITY: { countedAs: 'place', link: 'place' },
  PUBLISHER: { countedAs: 'promoter', link: 'promoter' },
  EVENT: { countedAs: 'event', link: 'event' },
  REPEAT: { countedAs: 'repeat-event', link: 'event' },
};

export function whatToShare(type: OptionsType, parent?: OptionsParent | null, event?: SharedItem | null) {
  return { ...kinds[type], subject: event ?? parent, name: event?.title || nameOf(parent) };
}
