import { ItemType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';

/**
 * The logo to show for an event: the promoter's if a promoter presents the event, otherwise the event's own, its
 * venue's or its publisher's. Null if neither the venue nor the publisher has a logo, even if the event has one.
 */
export function eventLogo({ logo, ownerType, entity, publisher }: AnyEvent): string | null {
  if (!entity?.logo && !publisher?.logo) return null;
  const promoter = ownerType === ItemType.PROMOTER && publisher?.logo;
  return promoter || logo || entity?.logo || publisher?.logo || null;
}
