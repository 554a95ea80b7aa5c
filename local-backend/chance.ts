import { createHash } from 'node:crypto';

/** Makes choices that look random, but depend only on `key`: the same key always gives the same choices. */
export class Chance {
  private state: number;

  constructor(key: string) {
    this.state = createHash('sha256').update(key).digest().readUInt32LE();
  }

  /** Returns a whole number between `from` and `to`, both included. */
  between(from: number, to: number): number {
    return Math.round(from + this.random() * (to - from));
  }

  pick<T>(choices: readonly T[]): T {
    return choices[Math.floor(this.random() * choices.length)];
  }

  /** Picks `count` different choices and keeps their order. */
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
