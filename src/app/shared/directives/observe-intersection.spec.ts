import { type VisibilityState, observeIntersection } from './observe-intersection';

describe('observeIntersection', () => {
  /** The observers at work, the newest last: each tells its reader whether the element is in view. */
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
  ])('looks a second time once a burst of sightings is over: $state', ({ stillThere, state }) => {
    observe();
    const [report] = observers;
    report(false);
    report(true);
    vi.advanceTimersByTime(quietTime - 1);
    report(true);
    vi.advanceTimersByTime(quietTime - 1);
    expect([states, observers.length]).toEqual([['Pending', 'Pending'], 1]);

    vi.advanceTimersByTime(1);
    observers[1](stillThere);
    expect([states, observers.length]).toEqual([['Pending', 'Pending', state], 1]);
  });

  it('stops with its reader, also between the two looks', () => {
    const subscription = observe();
    observers[0](true);
    subscription.unsubscribe();
    vi.advanceTimersByTime(quietTime);
    expect([states, observers]).toEqual([['Pending'], []]);
  });
});
