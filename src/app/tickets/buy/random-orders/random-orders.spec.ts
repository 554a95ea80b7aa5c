import { waitFor } from 'app/api/retries';
import { appStateChange$ } from 'app/core/device/app';
import { setIcons } from 'app/core/icons';
import { frames } from './frames';
import { type Purchase, playPurchase } from './play-purchase';

/** `SEEDS=5000-9999 npx ng test --include=...` plays other orders. */
const [first, last] = (process.env['SEEDS'] ?? '1-100').split('-').map(Number);

describe('a purchase in any order', () => {
  beforeAll(async () => {
    setIcons();
    // This listens to the page once for all, and may not do so first in an app that is ended.
    appStateChange$.subscribe().unsubscribe();
    await waitFor(50);
  });

  beforeEach(() => {
    vi.useFakeTimers();
    frames.play();
  });

  afterEach(() => {
    vi.unstubAllGlobals();
    vi.useRealTimers();
  });

  it('ends with the seats that the buyer wanted, paid once, and the buyer knows', { timeout: 3_600_000 }, async () => {
    const stories: string[] = [];
    for (let seed = first; seed <= last; seed++) {
      const purchase = await playPurchase(seed);
      // The first ones tell enough.
      if (purchase.problem && stories.push(await shortestStory(seed, purchase)) === 5) break;
    }
    expect(stories.join('\n\n')).toBe('');
  });
});

/** Gives ever fewer decisions at a time their harmless value, as long as the same goes wrong. */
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
