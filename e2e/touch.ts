import type { Locator, Page } from 'playwright-core';

/** The point where a finger touches the screen, and the distance that it moves, in CSS pixels. */
interface Finger {
  x: number;
  y: number;
  byX?: number;
  byY?: number;
}

/** Moves one or several fingers over the screen at once. The speed is the same on a busy and on an idle machine. */
export async function touch(page: Page, ...fingers: Finger[]): Promise<void> {
  const phone = await page.context().newCDPSession(page);
  const steps = 8;
  // The browser needs the real time, but some tests replace `Date` with a fake clock.
  const start = (performance.timeOrigin + performance.now()) / 1000;
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', step = 0) =>
    phone.send('Input.dispatchTouchEvent', {
      type,
      timestamp: start + step / 60,
      touchPoints:
        type === 'touchEnd'
          ? []
          : fingers.map(({ x, y, byX = 0, byY = 0 }, id) => ({
              x: x + (byX * step) / steps,
              y: y + (byY * step) / steps,
              id,
            })),
    });

  await send('touchStart');
  for (let step = 1; step <= steps; step++) await send('touchMove', step);
  await send('touchEnd', steps);
  await phone.detach();
}

/**
 * Taps a button twice, the second time as soon as `next` is visible. Slows animations down, so that the second tap
 * comes before they end.
 */
export async function doubleTap(button: Locator, next: Locator): Promise<void> {
  const page = button.page();
  await button.tap({ trial: true });
  const { x, y, width, height } = (await button.boundingBox())!;
  const animations = await page.context().newCDPSession(page);
  await animations.send('Animation.enable');
  await animations.send('Animation.setPlaybackRate', { playbackRate: 0.01 });
  await page.touchscreen.tap(x + width / 2, y + height / 2);
  await next.waitFor();
  await page.touchscreen.tap(x + width / 2, y + height / 2);
  await animations.send('Animation.setPlaybackRate', { playbackRate: 1 });
  await animations.detach();
}
