import { ItemType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';

/**
 * The logo of the promoter or venue that presents the event. The event's own logo is used only if its venue or
 * publisher has one, too.
 */
export function eventLogo({ logo, ownerType, entity, publisher }: AnyEvent): string | null {
  if (!entity?.logo && !publisher?.logo) return null;
  const promoter = ownerType === ItemType.PROMOTER && publisher?.logo;
  return promoter || logo || entity?.logo || publisher?.logo || null;
}
