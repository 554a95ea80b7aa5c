import { setIcons } from 'app/core/icons';
import { frames } from './frames';
import { type Purchase, playPurchase } from './play-purchase';

/** `SEEDS=5000-9999 npx ng test --include=...` simulates other orders. */
const [first, last] = (process.env['SEEDS'] ?? '1-100').split('-').map(Number);

describe('a ticket purchase with random failures', () => {
  beforeAll(() => setIcons());

  beforeEach(() => {
    vi.useFakeTimers();
    frames.play();
  });

  afterEach(() => {
    vi.unstubAllGlobals();
    vi.useRealTimers();
  });

  it('brings the wanted seats, charges each once, and tells the buyer', { timeout: 3_600_000 }, async () => {
    const stories: string[] = [];
    for (let seed = first; seed <= last; seed++) {
      const purchase = await playPurchase(seed);
      // Five failures are enough for a report.
      if (purchase.problem && stories.push(await shortestStory(seed, purchase)) === 5) break;
    }
    expect(stories.join('\n\n')).toBe('');
  });
});

/**
 * Finds a shorter log for a failed run: repeats the run with fewer random complications, as long as the same problem
 * occurs.
 */
async function shortestStory(seed: number, purchase: Purchase): Promise<string> {
  const harmless = new Set<string>();
  let shortest = purchase;
  for (let size = purchase.taken.size; size; size = size > 1 ? Math.ceil(size / 2) : 0) {
    const names = [...shortest.taken];
    for (let i = 0; i < names.length; i += size) {
      const some = names.slice(i, i + size);
      const other = await playPurchase(seed, new Set([...harmless, ...some]));
      if (other.problem !== purchase.problem) continue;
      for (const name of some) harmless.add(name);
      shortest = other;
    }
  }
  return [`Order ${seed}: ${shortest.problem}`, ...shortest.story].join('\n');
}
