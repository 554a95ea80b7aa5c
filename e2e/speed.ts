import { ok } from 'node:assert/strict';
import { test } from 'node:test';
import type { CDPSession, Page } from 'playwright-core';
import { useApp } from './app.ts';

// These tests run after all others, which would keep the machine too busy for measurements.
const app = useApp();

/**
 * The maximum number of attempts per measurement. Other processes can only make a result worse, so repeat a measurement
 * with a bad result.
 */
const tries = 5;

/** Creates 3000 paragraphs 15 times, and returns the median duration in milliseconds. */
const someWork = `
  Array.from({ length: 15 }, () => {
    const start = performance.now();
    const host = document.createElement('div');
    for (let i = 0; i < 3000; i++) {
      const text = document.createElement('p');
      text.textContent = JSON.stringify({ i, text: 'word '.repeat(5) });
      host.append(text);
    }
    return performance.now() - start;
  }).sort((a, b) => a - b)[7]`;
/** The duration of `someWork` on a slow phone, in milliseconds. */
const workOfSlowPhone = 16;

const list = () => app.page.locator('.ion-content-scroll-host');

test('shows the first places within a second', async () => {
  const times = [await timeToPlaces(app.page)];
  while (times.at(-1)! >= 1000 && times.length < tries) times.push(await timeToPlaces(await app.newPhone()));
  ok(times.at(-1)! < 1000, `took ${times.join(', ')} ms`);
});

async function timeToPlaces(page: Page): Promise<number> {
  await page.goto('/tabs/tabs/discover');
  await page.getByText('Zodavur', { exact: true }).waitFor();
  const start = performance.now();
  await page.getByRole('tab', { name: 'Places' }).click();
  await page.locator('place-card').first().waitFor();
  return performance.now() - start;
}

test('scrolls smoothly through 400 places on a slow phone, and reaches the last one', () =>
  scrollThroughMany('places', 'place-card'));

test('scrolls smoothly through 400 events on a slow phone, and reaches the last one', () =>
  scrollThroughMany('events', 'event-card'));

async function scrollThroughMany(name: 'places' | 'events', card: string): Promise<void> {
  const { page } = app;
  const cards = page.locator(card);
  // Replace the demo's drawings with a photo. Real venues have photos, and a browser takes far longer to render
  // drawings.
  await page.route('**/public/**', (route) => route.fulfill({ path: 'src/assets/image/categories/rooftop.jpg' }));
  await page.goto(`/tabs/tabs/${name}`);
  await cards.first().waitFor();
  await page.evaluate(`{
    const { items } = store.getList('${name}');
    store.setList('${name}', {
      items: Array.from({ length: 400 }, (_, i) => ({ ...items[i % items.length], id: 'item-' + i })),
    });
    globalThis.mostCards = 0;
    setInterval(() => {
      mostCards = Math.max(mostCards, document.querySelectorAll('${card}').length);
    }, 50);
  }`);

  const phone = await page.context().newCDPSession(page);
  await slowDown(phone, page);
  const dropped = [await scrollThrough(phone)];
  while (dropped.at(-1)! > 1 / 20 && dropped.length < tries) {
    await list().evaluate((host) => host.scrollTo(0, 0));
    await slowDown(phone, page);
    dropped.push(await scrollThrough(phone));
  }
  ok(dropped.at(-1)! <= 1 / 20, `dropped ${dropped.join(', ')} of the frames`);
  ok((await page.evaluate<number>('mostCards')) < 20);
  await list().evaluate((host) => host.scrollTo(0, host.scrollHeight));
  ok(await list().evaluate((host) => host.scrollTop > 390 * 450));
  await cards.getByRole('heading').last().waitFor();
}

/** Throttles the browser to the speed of a slow phone. A busy or slow machine needs less throttling. */
async function slowDown(phone: CDPSession, page: Page): Promise<void> {
  await phone.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  const rate = workOfSlowPhone / (await page.evaluate<number>(someWork));
  await phone.send('Emulation.setCPUThrottlingRate', { rate: Math.max(1, Math.min(4, rate)) });
}

/** Scrolls past 130 cards, and returns the share of dropped frames, from 0 to 1. */
async function scrollThrough(phone: CDPSession): Promise<number> {
  const frames = { BeginFrame: 0, DrawFrame: 0 };
  const count = ({ value }: { value: object[] }) => {
    for (const { name } of value as { name: keyof typeof frames }[]) if (name in frames) frames[name]++;
  };
  phone.on('Tracing.dataCollected', count);
  const traced = new Promise((resolve) => phone.once('Tracing.tracingComplete', resolve));
  await phone.send('Tracing.start', { categories: 'disabled-by-default-devtools.timeline.frame' });
  await phone.send('Input.synthesizeScrollGesture', {
    x: 195,
    y: 500,
    yDistance: -130 * 450,
    speed: 15_000,
    gestureSourceType: 'mouse',
  });
  await phone.send('Tracing.end');
  await traced;
  phone.off('Tracing.dataCollected', count);
  return 1 - frames.DrawFrame / frames.BeginFrame;
}
