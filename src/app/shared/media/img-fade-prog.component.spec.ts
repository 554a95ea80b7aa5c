/*
 * Tests the order in which `img-fade-prog` swaps its layers and emits its events. The tests fire
 * the load and error events on the `img` elements themselves, then compare the component's child
 * elements, from first to last, with the expected layers.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { environment } from 'environments/environment';
import { ImgFadeProgComponent } from './img-fade-prog.component';

describe('img-fade-prog', () => {
  let fixture: ComponentFixture<ImgFadeProgComponent>;
  let events: string[];

  beforeEach(async () => {
    events = [];
    fixture = TestBed.createComponent(ImgFadeProgComponent);
    const { componentInstance: picture, componentRef } = fixture;
    picture.ionImgWillLoad.subscribe(() => events.push('starts'));
    picture.ionError.subscribe(() => events.push('fails'));
    picture.deferLoad.subscribe(() => events.push('loaded'));
    componentRef.setInput('type', 'events');
    componentRef.setInput('size', 800);
    componentRef.setInput('skipIo', true);
    componentRef.setInput('fallback', 'none.jpg');
    await fixture.whenStable();
  });

  async function show(key: string): Promise<void> {
    fixture.componentRef.setInput('key', key);
    await fixture.whenStable();
  }

  const element = () => fixture.nativeElement as HTMLElement;
  const img = (address: string) => element().querySelector(`img[src$="${address}"]`)!;
  // A child without a `src` counts as the skeleton. Removing the folder's URL leaves short names
  // such as "15/a.jpg", where 15 or 800 is the size.
  const shown = () =>
    [...element().children].map((layer) =>
      (layer.getAttribute('src') ?? 'skeleton').replace(`${environment.aws.s3Url}events/`, ''),
    );

  async function happens(event: 'load' | 'error', address: string): Promise<void> {
    img(address).dispatchEvent(new Event(event));
    await fixture.whenStable();
  }

  it('shows the small version until the full one has loaded', async () => {
    expect(shown()).toEqual(['skeleton']);
    await show('a.jpg');
    expect(shown()).toEqual(['15/a.jpg', 'skeleton']);
    await happens('load', '15/a.jpg');
    // The small version stays as the second layer until the full one has loaded, so there is no
    // gap in between.
    expect(shown()).toEqual(['800/a.jpg', '15/a.jpg']);
    await happens('load', '800/a.jpg');
    expect(shown()).toEqual(['800/a.jpg']);
    // Loading the small version emits nothing; "loaded" follows the full one.
    expect(events).toEqual(['starts', 'loaded']);
  });

  it.each([['15/a.jpg'], ['800/a.jpg']])('shows the fallback if %s is missing', async (missing) => {
    await show('a.jpg');
    // The full version is rendered only after the small one has loaded, so its error can't be
    // fired earlier.
    if (missing !== '15/a.jpg') await happens('load', '15/a.jpg');
    await happens('error', missing);
    expect(shown()[0]).toBe('none.jpg');
    await happens('load', 'none.jpg');
    expect(shown()).toEqual(['none.jpg']);
    // The fallback's own load also emits "loaded", after "fails".
    expect(events).toEqual(['starts', 'fails', 'loaded']);
  });

  it('ignores a late load event of the previous picture', async () => {
    await show('a.jpg');
    await happens('load', '15/a.jpg');
    // Doesn't wait for rendering, unlike `show`: the old `img` has to be still there to fire its
    // late event.
    fixture.componentRef.setInput('key', 'b.jpg');
    await happens('load', '800/a.jpg');
    expect(shown()).toEqual(['15/b.jpg', 'skeleton']);
  });
});
