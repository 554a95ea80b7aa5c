export function uuidv4(): string {
  return 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) =>
    (place === 'x' ? randomIntFromInterval(0, 15) : randomIntFromInterval(8, 11)).toString(16),
  );
}

/** Shuffles the array in place. */
export function shuffle<T>(array: T[]): T[] {
  for (let i = array.length - 1; i > 0; i--) {
    const j = randomIntFromInterval(0, i);
    [array[i], array[j]] = [array[j], array[i]];
  }
  return array;
}

/** Returns a random integer from `min` to `max`, both included. */
export function randomIntFromInterval(min: number, max: number): number {
  return Math.floor(Math.random() * (max - min + 1)) + min;
}
