import { TinyColor } from '@ctrl/tinycolor';
import type { LoyaltyConfig, LoyaltyTier } from 'app/api/models/loyalty-card';
import { textOn } from 'app/shared/text-on';

/** The colours of a card in the list: of the card, of the shape behind it and of its texts. */
export function tileColours(color: string | null | undefined): { card: string; tint: string; text: string } {
  const card = new TinyColor(color ?? '');
  if (!card.isValid) return { card: '#000000', tint: '#707070', text: 'white' };
  return { card: card.toHexString(), tint: tintOf(card).toHexString(), text: textOn(card) };
}

/**
 * The colours of a loyalty card. They come from the owner's tier, unless the tier or the business has disabled that.
 * The business's own colour is used then.
 */
export function faceColours(
  config: LoyaltyConfig | null | undefined,
  tier: LoyaltyTier | null,
): { base: string; background: string; text: string } {
  const hasOwnColour = !tier || tier.disabledAutoTierCardColours || config?.disabledAutoTierCardColours;
  const colour = new TinyColor((hasOwnColour ? config?.color : tier.color) ?? '');
  const base = colour.toHexString();
  const middle = scaled(colour, 'l', colour.getLuminance() > 0.2 ? 1.1 : 0.85).toHexString();
  return {
    base,
    background: `linear-gradient(45deg, ${base} 25%, ${middle} 50%, ${base} 75%)`,
    text: textOn(colour),
  };
}

/**
 * The colour of the shape behind a card: less saturated than the card. A grey card has no saturation to reduce, so the
 * shape is darker than the card, or lighter if the card is dark grey.
 */
function tintOf(card: TinyColor): TinyColor {
  const dull = scaled(card, 's', 0.5);
  if (!dull.equals(card)) return dull;
  const luminance = card.getLuminance();
  if (luminance === 0) return new TinyColor('#707070');
  return scaled(card, 'l', luminance < 0.1 ? 1.3 : 0.7);
}

/** Multiplies the saturation or the lightness of a colour. */
function scaled(colour: TinyColor, part: 's' | 'l', factor: number): TinyColor {
  const hsl = colour.toHsl();
  return new TinyColor({ ...hsl, [part]: Math.min(hsl[part] * factor, 1) });
}
