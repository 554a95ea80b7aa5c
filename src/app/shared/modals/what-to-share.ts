import { nameOf } from 'app/core/utils/helpers/venue-or-promoter';
import type { ShareLinkType, SharedItem } from 'app/core/utils/share-link';

export type OptionsType = 'ENTITY' | 'PUBLISHER' | 'EVENT' | 'REPEAT';

/** A venue or a promoter; a promoter has no title. */
export type OptionsParent = SharedItem & { businessName?: string | null };

/** What a share is counted as, and the kind of its link; the link to an event tells by itself whether that repeats. */
const kinds: Record<OptionsType, { countedAs: string; link: ShareLinkType }> = {
  ENTITY: { countedAs: 'place', link: 'place' },
  PUBLISHER: { countedAs: 'promoter', link: 'promoter' },
  EVENT: { countedAs: 'event', link: 'event' },
  REPEAT: { countedAs: 'repeat-event', link: 'event' },
};

export function whatToShare(type: OptionsType, parent?: OptionsParent | null, event?: SharedItem | null) {
  return { ...kinds[type], subject: event ?? parent, name: event?.title || nameOf(parent) };
}
