/** A venue's own colour, used on the screens about that venue. */
export interface ColourTheme {
  /** Any CSS colour. */
  primary?: string | null;
  /** The red, green and blue of `primary`, joined by commas. */
  primaryRgb?: string | null;
}
