/** "Salt & Ember" as a part of an id: "salt-ember". */
export function slugOf(title: string): string {
  return title
    .toLowerCase()
    .normalize('NFD')
    .replace(/[^a-z0-9 ]/g, '')
    .trim()
    .replace(/ +/g, '-');
}

/** Keys of different pictures, the typical one first. */
export function pictures(scenes: readonly string[], name: string, count: number): string[] {
  return Array.from({ length: count }, (_, index) => `${scenes[index % scenes.length]} ${name} ${index + 1}.jpg`);
}
