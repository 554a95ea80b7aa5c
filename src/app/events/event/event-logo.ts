import { ItemType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';

/**
 * The logo to show for an event: the promoter's if a promoter presents the event, otherwise the logo of the event, its
 * venue or its publisher. The event's own logo is only used if its venue or publisher has a logo, too.
 */
export function eventLogo({ logo, ownerType, entity, publisher }: AnyEvent): string | null {
  if (!entity?.logo && !publisher?.logo) return null;
  const promoter = ownerType === ItemType.PROMOTER && publisher?.logo;
  return promoter || logo || entity?.logo || publisher?.logo || null;
}
