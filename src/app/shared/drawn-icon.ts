/** Returns the address of an icon from `@mdi/js`: `<ion-icon [src]="drawnIcon(mdiGlassCocktail)" />`. */
export function drawnIcon(path: string): string {
  return `data:image/svg+xml;utf8,<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 24 24'><path d='${path}'/></svg>`;
}
