import { ItemType } from 'app/api/enums/app-enums';
import type { AnyEvent } from '../any-event';

/** Who presents the event. Its own logo counts only beside that of its venue or publisher. */
export function eventLogo({ logo, ownerType, entity, publisher }: AnyEvent): string | null {
  if (!entity?.logo && !publisher?.logo) return null;
  const promoter = ownerType === ItemType.PROMOTER && publisher?.logo;
  return promoter || logo || entity?.logo || publisher?.logo || null;
}
