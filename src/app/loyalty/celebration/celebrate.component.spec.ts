/*
 * Tests the confetti from the service's signal to the canvas in the page, with a fake confetti
 * library and fake time. A celebration throws 7 bursts 300 ms apart, fades for 1500 ms and then
 * removes the canvas: 7 × 300 + 1500 = 3600 ms. The tests look just before and just after that
 * moment.
 */
import { TestBed } from '@angular/core/testing';
import { CelebrateComponent } from './celebrate.component';
import { CelebrationService } from './celebration.service';

const burst = Object.assign(vi.fn(), { reset: vi.fn() });
vi.mock('canvas-confetti', () => ({ create: () => burst }));

describe('CelebrateComponent', () => {
  const isOnScreen = () => !!document.querySelector('canvas');
  const celebrate = () => TestBed.inject(CelebrationService).startCelebration();
  const pass = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);

  beforeEach(async () => {
    // Loads the mocked module while real timers still run, so that the canvas's own dynamic import
    // resolves promptly once time is faked.
    await import('canvas-confetti');
    vi.useFakeTimers();
    burst.mockClear();
  });

  afterEach(() => vi.useRealTimers());

  it('removes the confetti after 3.6 seconds, and shows it again on the same page', async () => {
    TestBed.createComponent(CelebrateComponent);
    for (const bursts of [7, 14]) {
      celebrate();
      await pass(3500);
      expect(isOnScreen()).toBe(true);
      await pass(200);
      expect(isOnScreen()).toBe(false);
      expect(burst).toHaveBeenCalledTimes(bursts);
      await pass(60_000);
    }
  });

  it('continues for another celebration, even after its page was closed', async () => {
    const page = TestBed.createComponent(CelebrateComponent);
    celebrate();
    await pass(2500);
    celebrate();
    await pass(1000);
    page.destroy();
    await pass(2500);
    // At 6000 ms. The first celebration would have removed the canvas at 3600, but the second one,
    // started at 2500, replaced it and lasts until 6100.
    expect(isOnScreen()).toBe(true);
    expect(burst).toHaveBeenCalledTimes(14);
    await pass(200);
    expect(isOnScreen()).toBe(false);
  });

  it('shows nothing on a page that is hidden below another one', async () => {
    const { nativeElement } = TestBed.createComponent(CelebrateComponent);
    (nativeElement as HTMLElement).classList.add('ion-page-hidden');
    celebrate();
    await pass(1000);
    expect(isOnScreen()).toBe(false);
  });
});
