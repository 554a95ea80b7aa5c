/** Converts a title for use in an id: "Salt & Ember" becomes "salt-ember". */
export function slugOf(title: string): string {
  return title
    .toLowerCase()
    .normalize('NFD')
    .replace(/[’'\u0300-\u036f]/g, '')
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');
}

/**
 * Returns the names of `count` pictures, such as "cocktail the-blue-room 1.jpg". The first word says what the picture
 * shows. These words are taken from `scenes` in turn.
 */
export function pictures(scenes: readonly string[], name: string, count: number): string[] {
  return Array.from({ length: count }, (_, index) => `${scenes[index % scenes.length]} ${name} ${index + 1}.jpg`);
}
