/**
 * Whether the installed version, such as "11.0.1", is older than the announced one. If one of them has more numbers
 * than the other, the announced version counts as newer.
 */
export function isOlder(installed: string, announced: string): boolean {
  const ours = numbers(installed);
  const theirs = numbers(announced);
  if (ours.length !== theirs.length) return true;
  // Only the first three numbers count.
  const place = [0, 1, 2].find((index) => ours[index] !== theirs[index]);
  return place !== undefined && ours[place] < theirs[place];
}

function numbers(version: string): number[] {
  return version.split('.').map((part) => parseInt(part, 10));
}
