import { TinyColor } from '@ctrl/tinycolor';
import type { LoyaltyTier } from 'app/api/models/loyalty-card';
import { textOn } from 'app/shared/text-on';

/** A tier's own colour, and that of a text which is legible on it. Nothing for one without a colour that can be read. */
export function tierColours({ color }: LoyaltyTier): { ground: string; text: 'white' | 'black' } | null {
  const ground = new TinyColor(color ?? '');
  if (!ground.isValid) return null;
  return { ground: ground.toHexString(), text: textOn(ground) };
}
