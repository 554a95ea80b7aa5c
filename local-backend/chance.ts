import { createHash } from 'node:crypto';

/** Makes the same choices for the same key, and others for every other key. */
export class Chance {
  private state: number;

  constructor(key: string) {
    this.state = createHash('sha256').update(key).digest().readUInt32LE();
  }

  /** A whole number of the range. */
  between(from: number, to: number): number {
    return Math.round(from + this.random() * (to - from));
  }

  pick<T>(choices: readonly T[]): T {
    return choices[Math.floor(this.random() * choices.length)];
  }

  /** Several different choices, in the order in which they stand. */
  pickSome<T>(choices: readonly T[], count: number): T[] {
    const dropped = [...choices];
    while (dropped.length > count) dropped.splice(Math.floor(this.random() * dropped.length), 1);
    return dropped;
  }

  chance(probability: number): boolean {
    return this.random() < probability;
  }

  private random(): number {
    this.state = (Math.imul(this.state, 1664525) + 1013904223) >>> 0;
    return this.state / 2 ** 32;
  }
}
