import { TinyColor } from '@ctrl/tinycolor';
import type { Entity } from 'app/api/models/entity';
import type { ColourTheme } from './colour-theme';
import { textOn } from './text-on';

/** What a venue's page shows in the venue's own colour. */
export interface VenueTheme extends ColourTheme {
  primary: string;
  primaryRgb: string;
  /** Legible on `primary`. */
  contrast: string;
}

/** Null for a venue without a colour, or with one that can't be read. It may be a CSS colour or "10,20,30". */
export function venueTheme(venue: Entity | null | undefined): VenueTheme | null {
  const text = venue?.config?.colourScheme?.primary ?? '';
  const isRgb = text.includes(',') && !text.includes('(');
  const colour = new TinyColor(isRgb ? `rgb(${text})` : text);
  if (!colour.isValid) return null;
  const { r, g, b } = colour;
  // The colour loses its transparency: the page would show through the bar.
  const primaryRgb = `${r},${g},${b}`;
  return {
    primary: `rgb(${primaryRgb})`,
    primaryRgb,
    contrast: textOn(colour),
  };
}
