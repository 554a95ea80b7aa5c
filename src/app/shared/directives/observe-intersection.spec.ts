/*
 * Drives `observeIntersection` with fake timers and a stubbed `IntersectionObserver`, so that a
 * test decides when the element is seen and when the quiet time passes. Each call of `observe`
 * adds a reporting function to `observers`, and disconnecting removes it, so the array's length
 * tells how many observers are active. What the observable emits in answer collects in `states`.
 */
import { type VisibilityState, observeIntersection } from './observe-intersection';

describe('observeIntersection', () => {
  /**
   * For each active observer, a function that simulates scrolling: call it with true when the element comes into view,
   * and with false when it leaves. The newest observer is the last.
   */
  let observers: ((isIntersecting: boolean) => void)[];
  let states: VisibilityState[];
  const quietTime = 200;

  beforeEach(() => {
    vi.useFakeTimers();
    observers = [];
    states = [];
    vi.stubGlobal(
      'IntersectionObserver',
      class {
        private readonly tell: (isIntersecting: boolean) => void;
        constructor(report: (entries: { isIntersecting: boolean }[]) => void) {
          this.tell = (isIntersecting) => report([{ isIntersecting }]);
        }
        observe() {
          observers.push(this.tell);
        }
        disconnect() {
          observers = observers.filter((tell) => tell !== this.tell);
        }
      },
    );
  });

  afterEach(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });

  const observe = () =>
    observeIntersection(document.body, undefined, quietTime).subscribe((state) => states.push(state));

  it.each([
    { stillThere: true, state: 'Visible' },
    { stillThere: false, state: 'NotVisible' },
  ])('checks again after the debounce time, and emits $state', ({ stillThere, state }) => {
    observe();
    const [report] = observers;
    report(false);
    report(true);
    vi.advanceTimersByTime(quietTime - 1);
    report(true);
    vi.advanceTimersByTime(quietTime - 1);
    // The first report is false and emits nothing. The second sighting, at 199 ms, restarts the
    // wait, so at 398 ms there is still only the first observer.
    expect([states, observers.length]).toEqual([['Pending', 'Pending'], 1]);

    vi.advanceTimersByTime(1);
    // Now 200 ms have passed since the last sighting, and the second check has its own observer.
    // It disconnects after one report, which leaves one.
    observers[1](stillThere);
    expect([states, observers.length]).toEqual([['Pending', 'Pending', state], 1]);
  });

  it('stops observing on unsubscribe, even before the second check', () => {
    const subscription = observe();
    observers[0](true);
    subscription.unsubscribe();
    // A debounce that survived the unsubscription would add another observer here.
    vi.advanceTimersByTime(quietTime);
    expect([states, observers]).toEqual([['Pending'], []]);
  });
});
