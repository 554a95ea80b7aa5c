import { ItemType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';

/**
 * The logo of the promoter who presents the event. Without a promoter, the event's own logo or its venue's. Null if
 * neither the venue nor the publisher has a logo.
 */
export function eventLogo({ logo, ownerType, entity, publisher }: AnyEvent): string | null {
  if (!entity?.logo && !publisher?.logo) return null;
  const promoter = ownerType === ItemType.PROMOTER && publisher?.logo;
  return promoter || logo || entity?.logo || publisher?.logo || null;
}
