/*
 * Plays page changes by sending Ionic's events to plain elements, and then looks at which element
 * has the focus. Before each test, the user taps a row in the list and arrives at a venue page
 * that is still empty, so the search for a heading is already running on fake timers.
 */
import { focusPages } from './page-focus';

const turnTo = (next: HTMLElement, page = document.querySelector('#list')!) => {
  page.dispatchEvent(new Event('ionViewWillLeave'));
  next.dispatchEvent(new Event('ionViewDidEnter'));
};

let venue: HTMLElement;
const show = (html: string) => venue.insertAdjacentHTML('beforeend', html);
const heard = () => document.activeElement?.textContent;

// Runs once for all tests, because `focusPages` never removes its listeners from the document.
beforeAll(() => focusPages());

beforeEach(() => {
  vi.useFakeTimers();
  document.body.innerHTML = '<div id="list"><button>Row</button></div><div id="venue"></div>';
  venue = document.querySelector('#venue')!;
  // `click()` sends the event without moving the focus, as a tap on an iPhone does.
  document.querySelector('button')!.click();
  turnTo(venue);
});

afterEach(() => vi.useRealTimers());

it('focuses a heading that appears only when the record has loaded', () => {
  vi.advanceTimersByTime(2000);
  show('<ion-title aria-hidden="true">Venue</ion-title><h1>The Blue Room</h1>');
  // The searches up to 2000 ms found no heading. The next one, at 2250 ms, finds it.
  vi.advanceTimersByTime(250);
  expect(heard()).toBe('The Blue Room');
});

it('focuses the heading if the tapped row is gone after the list has reloaded', () => {
  const list = document.querySelector<HTMLElement>('#list')!;
  list.insertAdjacentHTML('afterbegin', '<h1>Places</h1>');
  turnTo(list, venue);
  expect(heard()).toBe('Row');
  list.querySelector('button')!.remove();
  vi.advanceTimersByTime(250);
  expect(heard()).toBe('Places');
});

it('returns to the button that opened a modal, if a button in that modal opened the next page', () => {
  show('<h1>The Blue Room</h1><button>Options</button>');
  venue.querySelector('button')!.click();
  document.body.insertAdjacentHTML('beforeend', '<ion-modal><button>See all</button></ion-modal>');
  document.querySelector<HTMLElement>('ion-modal button')!.click();
  document.querySelector('ion-modal')!.remove();
  // The click inside the modal wasn't noted, so "Options" is still the last control used on the
  // venue page.
  turnTo(document.querySelector('#list')!, venue);
  turnTo(venue);
  expect(heard()).toBe('Options');
});

it.each<[what: string, act: () => void]>([
  ['taps something', () => venue.click()],
  ['focuses something', () => venue.querySelector('button')!.focus()],
  ['leaves the page', () => turnTo(document.querySelector('#list')!, venue)],
  ['has waited for more than five seconds', () => vi.advanceTimersByTime(6000)],
])('does not move the focus of a user who %s', (_, act) => {
  show('<button>Back</button>');
  act();
  show('<h1>The Blue Room</h1>');
  // Longer than the 5000 ms of searching, so that a search still running would have found the
  // heading.
  vi.advanceTimersByTime(6000);
  expect(heard()).not.toBe('The Blue Room');
});
