import { TinyColor } from '@ctrl/tinycolor';
import type { LoyaltyTier } from 'app/api/models/loyalty-card';
import { textOn } from 'app/shared/text-on';

/** A tier's colour, and a text colour that is legible on it. Null if the tier has no valid colour. */
export function tierColours({ color }: LoyaltyTier): { ground: string; text: 'white' | 'black' } | null {
  const ground = new TinyColor(color ?? '');
  if (!ground.isValid) return null;
  return { ground: ground.toHexString(), text: textOn(ground) };
}
