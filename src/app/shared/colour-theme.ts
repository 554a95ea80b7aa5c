/** A venue's own colour, which tints what belongs to it. */
export interface ColourTheme {
  /** Any CSS colour. */
  primary?: string | null;
  /** The red, green and blue of `primary`, joined by commas. */
  primaryRgb?: string | null;
}
