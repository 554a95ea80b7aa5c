/** "Salt & Ember" as a part of an id: "salt-ember". */
export function slugOf(title: string): string {
  return title
    .toLowerCase()
    .normalize('NFD')
    .replace(/[’'\u0300-\u036f]/g, '')
    .replace(/[^a-z0-9]+/g, '-')
    .replace(/^-|-$/g, '');
}

/** Keys of different pictures, the typical one first. */
export function pictures(scenes: readonly string[], name: string, count: number): string[] {
  return Array.from({ length: count }, (_, index) => `${scenes[index % scenes.length]} ${name} ${index + 1}.jpg`);
}
