import { ItemType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';

/**
 * The logo of the promoter who presents the event, otherwise that of the event, its venue or its publisher. Null if
 * neither the venue nor the publisher has a logo, even if the event has one.
 */
export function eventLogo({ logo, ownerType, entity, publisher }: AnyEvent): string | null {
  if (!entity?.logo && !publisher?.logo) return null;
  const promoter = ownerType === ItemType.PROMOTER && publisher?.logo;
  return promoter || logo || entity?.logo || publisher?.logo || null;
}
