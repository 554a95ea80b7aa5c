/*
 * Drives an `img-fade` through a fake `IntersectionObserver`, so that each test decides when the
 * picture comes into view and whether it loads or fails. Before each test, `beforeEach` creates a
 * component with `bar.jpg` that is still out of view. The tests then use `show`, `scroll` and
 * `happens`, which wait for the fixture to settle before the DOM is read. The shown state is read
 * from the host's class `loaded`, and the output `deferLoad` from the mock `loads`.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { ImgFadeComponent } from './img-fade.component';

describe('img-fade', () => {
  let scrollIntoView: () => void;
  let fixture: ComponentFixture<ImgFadeComponent>;
  const loads = vi.fn();

  beforeEach(async () => {
    loads.mockReset();
    vi.stubGlobal(
      'IntersectionObserver',
      class {
        constructor(report: (entries: { isIntersecting: boolean }[]) => void) {
          // Each new observer replaces this function, so `scroll` reaches the one created last.
          scrollIntoView = () => report([{ isIntersecting: true }]);
          report([{ isIntersecting: false }]);
        }
        observe() {}
        disconnect() {}
      },
    );
    fixture = TestBed.createComponent(ImgFadeComponent);
    fixture.componentInstance.deferLoad.subscribe(loads);
    await show('bar.jpg');
  });

  afterEach(() => vi.unstubAllGlobals());

  async function show(src: string | null): Promise<void> {
    fixture.componentRef.setInput('src', src);
    await fixture.whenStable();
  }

  const picture = () => (fixture.nativeElement as HTMLElement).querySelector('img');
  const isShown = () => (fixture.nativeElement as HTMLElement).classList.contains('loaded');

  async function happens(event: 'load' | 'error'): Promise<void> {
    // Throws while no picture is requested, so call `scroll` first unless `skipIO` is set.
    picture()!.dispatchEvent(new Event(event));
    await fixture.whenStable();
  }

  async function scroll(): Promise<void> {
    scrollIntoView();
    await fixture.whenStable();
  }

  it('requests the picture when it comes into view, and shows it when it has loaded', async () => {
    expect(picture()).toBeNull();
    await scroll();
    expect([picture()!.getAttribute('src'), isShown()]).toEqual(['bar.jpg', false]);
    await happens('load');
    // `[[true]]` stands for exactly one call, with `true` as its argument.
    expect([isShown(), loads.mock.calls]).toEqual([true, [[true]]]);
  });

  it('requests the picture at once with `skipIO`', async () => {
    fixture.componentRef.setInput('skipIO', true);
    await show('pub.jpg');
    expect(picture()!.getAttribute('src')).toBe('pub.jpg');
  });

  it('waits until a new picture comes into view', async () => {
    await scroll();
    await happens('load');
    await show('pub.jpg');
    // `loaded` is linked to `src`, so the new address also removes the class that the first
    // picture had set.
    expect([picture(), isShown()]).toEqual([null, false]);
    await scroll();
    expect(picture()!.getAttribute('src')).toBe('pub.jpg');
  });

  it('requests the fallback for a broken picture, and shows nothing if that is broken, too', async () => {
    await scroll();
    await happens('error');
    expect(picture()!.getAttribute('src')).toBe('assets/image/not-found.png');
    await happens('error');
    // The second error sets `failed` to true again, which changes nothing: the address stays the
    // same, and no further request follows.
    expect([picture()!.getAttribute('src'), isShown()]).toEqual(['assets/image/not-found.png', false]);
  });

  it('shows the fallback until a lost picture has loaded after all', async () => {
    let come!: () => void;
    // `whenFound` tests the lost picture with an `Image` of its own, so `decode` is replaced on
    // the prototype. The promise stays open until the test calls `come`.
    HTMLImageElement.prototype.decode = () => new Promise((resolve) => (come = resolve));
    await scroll();
    await happens('error');
    window.dispatchEvent(new Event('online'));
    await fixture.whenStable();
    expect(picture()!.getAttribute('src')).toBe('assets/image/not-found.png');
    come();
    // `come` only resolves the promise. The steps from there to the new address run later, so the
    // check is repeated until it passes.
    await vi.waitFor(() => expect(picture()!.getAttribute('src')).toBe('bar.jpg'));
  });

  it('requests the fallback for an empty address, or nothing without a fallback', async () => {
    // Without a `src`, `failed` starts as true, so the fallback is requested without an error
    // event.
    await show(null);
    await scroll();
    expect(picture()!.getAttribute('src')).toBe('assets/image/not-found.png');
    fixture.componentRef.setInput('fallback', null);
    await fixture.whenStable();
    expect(picture()).toBeNull();
  });

  it('reports nothing if the picture loads after the component was destroyed', async () => {
    await scroll();
    // Kept from before the destruction, to send it an event afterwards.
    const late = picture()!;
    fixture.destroy();
    late.dispatchEvent(new Event('load'));
    scrollIntoView();
    expect(loads).not.toHaveBeenCalled();
  });
});
