import { focusPages } from './page-focus';

const turnTo = (next: HTMLElement, page = document.querySelector('#list')!) => {
  page.dispatchEvent(new Event('ionViewWillLeave'));
  next.dispatchEvent(new Event('ionViewDidEnter'));
};

let venue: HTMLElement;
const show = (html: string) => venue.insertAdjacentHTML('beforeend', html);
const heard = () => document.activeElement?.textContent;

beforeAll(() => focusPages());

beforeEach(() => {
  vi.useFakeTimers();
  document.body.innerHTML = '<div id="list"><button>Row</button></div><div id="venue"></div>';
  venue = document.querySelector('#venue')!;
  document.querySelector('button')!.click();
  turnTo(venue);
});

afterEach(() => vi.useRealTimers());

it('waits for a heading that comes with the record', () => {
  vi.advanceTimersByTime(2000);
  show('<ion-title aria-hidden="true">Venue</ion-title><h1>The Blue Room</h1>');
  vi.advanceTimersByTime(250);
  expect(heard()).toBe('The Blue Room');
});

it('goes to the heading when the row that was left is gone once the list is read again', () => {
  const list = document.querySelector<HTMLElement>('#list')!;
  list.insertAdjacentHTML('afterbegin', '<h1>Places</h1>');
  turnTo(list, venue);
  expect(heard()).toBe('Row');
  list.querySelector('button')!.remove();
  vi.advanceTimersByTime(250);
  expect(heard()).toBe('Places');
});

it('comes back to what opened the modal that led on', () => {
  show('<h1>The Blue Room</h1><button>Options</button>');
  venue.querySelector('button')!.click();
  document.body.insertAdjacentHTML('beforeend', '<ion-modal><button>See all</button></ion-modal>');
  document.querySelector<HTMLElement>('ion-modal button')!.click();
  document.querySelector('ion-modal')!.remove();
  turnTo(document.querySelector('#list')!, venue);
  turnTo(venue);
  expect(heard()).toBe('Options');
});

it.each<[what: string, act: () => void]>([
  ['taps something', () => venue.click()],
  ['goes on to something', () => venue.querySelector('button')!.focus()],
  ['leaves', () => turnTo(document.querySelector('#list')!, venue)],
  ['has waited for long', () => vi.advanceTimersByTime(6000)],
])('takes nobody away who %s', (_, act) => {
  show('<button>Back</button>');
  act();
  show('<h1>The Blue Room</h1>');
  vi.advanceTimersByTime(6000);
  expect(heard()).not.toBe('The Blue Room');
});
