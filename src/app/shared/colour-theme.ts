/** A venue's own colour, which tints what belongs to it. */
export interface ColourTheme {
  /** Any CSS colour. */
  primary?: string | null;
  /** Its red, green and blue, joined by commas. */
  primaryRgb?: string | null;
}
