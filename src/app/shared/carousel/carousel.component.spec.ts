/*
 * Tests how the carousel's timer, Swiper and the two-way bound index act together, inside a host
 * whose signals the tests change. The fake timers and the `matchMedia` stub must exist before
 * `open()`, because the carousel checks for reduced motion and starts its timer as it first
 * renders.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Carousel, CarouselSlide } from './carousel.component';

@Component({
  imports: [Carousel, CarouselSlide],
  template: `
    <carousel [(index)]="index" [options]="options">
      @for (slide of slides(); track slide) {
        <carousel-slide>{{ slide }}</carousel-slide>
      }
    </carousel>
  `,
})
class Page {
  readonly index = signal(0);
  readonly slides = signal([...'abc']);
  /**
   * The carousel's interval is `delay + speed`, here 1000 + 0 ms, so one simulated second moves it
   * by one slide.
   */
  readonly options = { autoplay: { delay: 1000 }, speed: 0, width: 300 };
}

describe('Carousel with autoplay', () => {
  const reduced = vi.fn();
  let page: Page;

  beforeEach(() => {
    vi.useFakeTimers();
    reduced.mockReturnValue(false);
    vi.stubGlobal('matchMedia', () => ({ matches: reduced() as boolean }));
    // `beginAgain()` awaits `finished` before it jumps from "c" to "a", so the promise must
    // resolve.
    Element.prototype.animate = () => ({ finished: Promise.resolve() }) as unknown as Animation;
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  function open(): HTMLElement {
    const fixture = TestBed.createComponent(Page);
    page = fixture.componentInstance;
    TestBed.tick();
    return fixture.nativeElement as HTMLElement;
  }

  // Goes in steps of one second, since each new index restarts the timer in an effect that runs
  // only during `tick()`.
  async function pass(seconds: number): Promise<string> {
    for (let second = 0; second < seconds; second++) {
      await vi.advanceTimersByTimeAsync(1000);
      TestBed.tick();
    }
    return page.slides()[page.index()];
  }

  it('returns to the first slide after the last one', async () => {
    open();
    for (const slide of 'bcab') expect(await pass(1)).toBe(slide);
  });

  it('pauses while it is out of view, and then continues', async () => {
    let see!: (isIntersecting: boolean) => void;
    vi.stubGlobal(
      'IntersectionObserver',
      class {
        disconnect = () => undefined;
        /**
         * Reports the carousel as visible at once, as autoplay waits for that.
         */
        observe = () => see(true);
        constructor(report: (entries: object[]) => void) {
          see = (isIntersecting) => report([{ isIntersecting }]);
        }
      },
    );
    open();
    see(false);
    expect(await pass(5)).toBe('a');
    see(true);
    expect(await pass(1)).toBe('b');
  });

  it('does not play if the user prefers reduced motion', async () => {
    reduced.mockReturnValue(true);
    open();
    expect(await pass(5)).toBe('a');
  });

  it('shows the slide at `index`, even if the slides change at the same time', async () => {
    const element = open();
    page.slides.set([...'xyzab']);
    page.index.set(3);
    TestBed.tick();
    expect(element.querySelector('.swiper-slide-active')?.textContent).toBe('a');
    expect(await pass(1)).toBe('b');
  });

  it('does not report an intermediate slide when the slides are replaced', () => {
    open();
    page.index.set(2);
    TestBed.tick();
    // Spied on only after the move to 2, so the single expected call is the test's own `set(0)`. A
    // report from the carousel would arrive through the same method as an extra call.
    const tell = vi.spyOn(page.index, 'set');
    page.slides.set([...'xy']);
    page.index.set(0);
    TestBed.tick();
    expect(tell.mock.calls).toEqual([[0]]);
  });
});
