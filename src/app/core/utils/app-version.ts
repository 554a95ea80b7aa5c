/**
 * Tells whether an installed version is older than the announced one. Versions are numbers joined by points,
 * of which the first three count; one of another length always counts as newer.
 */
export function isOlder(installed: string, announced: string): boolean {
  const ours = numbers(installed);
  const theirs = numbers(announced);
  if (ours.length !== theirs.length) return true;
  const place = [0, 1, 2].find((index) => ours[index] !== theirs[index]);
  return place !== undefined && ours[place] < theirs[place];
}

function numbers(version: string): number[] {
  return version.split('.').map((part) => parseInt(part, 10));
}
