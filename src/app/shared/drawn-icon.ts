/** Makes one of the drawings of `@mdi/js` an icon: `<ion-icon [src]="drawnIcon(mdiGlassCocktail)" />`. */
export function drawnIcon(path: string): string {
  return `data:image/svg+xml;utf8,<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 24 24'><path d='${path}'/></svg>`;
}
