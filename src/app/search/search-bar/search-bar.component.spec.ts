/*
 * Renders the search bar with different inputs and checks the city, the summary, the icon and the
 * events of its buttons. The helper `show` sets the inputs, waits for rendering, and then collects
 * what `searchEvent` emits, so a test can click and compare.
 */
import { TestBed } from '@angular/core/testing';
import { setIcons } from 'app/core/icons';
import { SearchBarComponent, SearchBarEvent } from './search-bar.component';

const { FILTER, BACK, SEARCH, QRCODE } = SearchBarEvent;

describe('search bar', () => {
  beforeAll(setIcons);

  async function show(inputs: Record<string, unknown>) {
    const fixture = TestBed.createComponent(SearchBarComponent);
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
    const events: SearchBarEvent[] = [];
    fixture.componentInstance.searchEvent.subscribe((event) => events.push(event));
    return { element: fixture.nativeElement as HTMLElement, events };
  }

  // Each row gives the inputs, the city shown, the summary, and whether the bar looks filtered. An
  // undefined summary means that no `.summary` element exists, since an empty one would give an
  // empty string. Price "2" appears as "$$", while "-1" adds nothing.
  it.each([
    ['a hint if nothing is chosen', {}, 'City, vibe, cuisine...', undefined, false],
    ['the surroundings and a diet', { city: 'around me', dietryOption: 'Halal' }, 'Around Me', 'Halal', true],
    ['a city, a category and a price', { city: 'Paarl', price: '2', category: 'Drinks' }, 'Paarl', 'Drinks • $$', true],
    ['no distance if sorted by score', { city: 'Paarl', distance: 5, orderBy: 'score' }, 'Paarl', undefined, false],
    ['the distance if sorted by distance', { city: 'Paarl', distance: 5, orderBy: 'location' }, 'Paarl', '5Km', false],
    [
      '"open now" only as an active filter',
      { city: 'Paarl', openNow: { day: 'monday' }, distance: 5, orderBy: 'location' },
      'Paarl',
      '5Km',
      true,
    ],
    ['walk-ins only as an active filter', { city: 'Paarl', acceptWalkIns: true }, 'Paarl', undefined, true],
    ['only the vibe if any price will do', { city: 'Paarl', price: '-1', vibe: 'Fun' }, 'Paarl', 'Fun', true],
  ])('shows %s', async (_, inputs, city, summary, isFiltered) => {
    const { element } = await show(inputs);
    expect(element.querySelector('.city')?.textContent).toBe(city);
    expect(element.querySelector('.summary')?.textContent).toBe(summary);
    expect(!!element.querySelector('.active')).toBe(isFiltered);
    expect(element.querySelector('ion-icon')?.name).toBe(isFiltered ? 'arrow-back' : 'search');
  });

  it.each([
    ['before a search', {}, [SEARCH, SEARCH, FILTER]],
    ['during a search', { isSearching: true }, [BACK, SEARCH, FILTER]],
    ['while the button for QR codes is visible', { showQR: true, category: 'Drinks' }, [SEARCH, SEARCH, QRCODE]],
  ])('emits one event for each tap %s', async (_, inputs, expected) => {
    const { element, events } = await show(inputs);
    // Clicks the buttons in document order, so the expected events follow the layout, and a button
    // that emits twice fails the test.
    element.querySelectorAll('button').forEach((button) => button.click());
    expect(events).toEqual(expected);
  });
});
