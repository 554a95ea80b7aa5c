import { TinyColor } from '@ctrl/tinycolor';
import type { Entity } from 'app/api/models/entity';
import type { ColourTheme } from './colour-theme';
import { textOn } from './text-on';

/** A venue's own colour in the formats that its page needs, with a matching text colour. */
export interface VenueTheme extends ColourTheme {
  primary: string;
  primaryRgb: string;
  /** The text colour that is legible on `primary`. */
  contrast: string;
}

/** Returns null for a venue without a colour, or with an invalid one. The record holds a CSS colour or "10,20,30". */
export function venueTheme(venue: Entity | null | undefined): VenueTheme | null {
  const text = venue?.config?.colourScheme?.primary ?? '';
  const isRgb = text.includes(',') && !text.includes('(');
  const colour = new TinyColor(isRgb ? `rgb(${text})` : text);
  if (!colour.isValid) return null;
  const { r, g, b } = colour;
  // Ignore the colour's transparency. Otherwise the page would be visible through a bar in this colour.
  const primaryRgb = `${r},${g},${b}`;
  return {
    primary: `rgb(${primaryRgb})`,
    primaryRgb,
    contrast: textOn(colour),
  };
}
