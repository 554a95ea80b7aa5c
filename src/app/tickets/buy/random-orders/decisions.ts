/**
 * Makes random decisions, such as whether the connection fails. Each has a name and a harmless value, with which
 * nothing goes wrong. The result depends only on the seed and the name, so a test can make some decisions harmless
 * without changing the others.
 */
export class Decisions {
  /** The names of the decisions that didn't take their harmless value. */
  readonly taken = new Set<string>();
  /** If true, all further decisions take their harmless value. */
  isCalm = false;

  constructor(
    private readonly seed: number,
    private readonly harmless: ReadonlySet<string> = new Set(),
  ) {}

  /** Returns one of the `others` with the given probability, else the `harmless` value. */
  pick<T>(name: string, probability: number, harmless: T, ...others: T[]): T {
    const chance = this.isCalm || this.harmless.has(name) ? 1 : hash(`${this.seed} ${name}`) / 2 ** 32;
    if (chance >= probability) return harmless;
    this.taken.add(name);
    return others[Math.floor((chance / probability) * others.length)];
  }

  happens(name: string, probability: number): boolean {
    return this.pick(name, probability, false, true);
  }
}

function hash(text: string): number {
  let sum = 2_166_136_261;
  for (const letter of text) sum = Math.imul(sum ^ letter.charCodeAt(0), 16_777_619);
  // Without these steps, names that differ only in the last letter would get similar values.
  sum = Math.imul(sum ^ (sum >>> 16), 0x85ebca6b);
  sum = Math.imul(sum ^ (sum >>> 13), 0xc2b2ae35);
  return (sum ^ (sum >>> 16)) >>> 0;
}
