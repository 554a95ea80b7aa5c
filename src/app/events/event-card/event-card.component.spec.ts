/*
 * Renders the event card in TestBed and checks its clicks, its counting of views and the icons of
 * its quick actions. Each test gets its card from showCard, changes the event input where needed,
 * and waits for the fixture to be stable before it reads the page or the spy.
 */
import { TestBed } from '@angular/core/testing';
import { EventType, ItemType } from 'app/api/enums/app-enums';
import { setIcons } from 'app/core/icons';
import { StoreService } from 'app/core/store/store.service';
import { UsageService } from 'app/core/utils/usage.service';
import { EventCardAction } from './event-card-action';
import { EventCardComponent } from './event-card.component';

const concert = { id: 'concert', type: EventType.DEFAULT, ownerType: ItemType.PROMOTER, title: 'Concert' };

beforeAll(setIcons);

beforeEach(() => {
  // Never calls back, so nothing is reported as scrolling into view during a test.
  const observer = class {
    observe() {}
    unobserve() {}
    disconnect() {}
  };
  vi.stubGlobal('IntersectionObserver', observer);
});

afterEach(() => vi.unstubAllGlobals());

/**
 * Hands the card over before its first rendering, so a test can still add listeners or fill the
 * store.
 */
function showCard() {
  const usage = { addEventCount: vi.fn() };
  TestBed.configureTestingModule({
    providers: [{ provide: UsageService, useValue: usage }],
  });
  const fixture = TestBed.createComponent(EventCardComponent);
  fixture.componentRef.setInput('event', concert);
  return { fixture, usage };
}

it('emits a quick action without opening the event, and passes a tap on the title on to the list', async () => {
  const { fixture } = showCard();
  const card = fixture.nativeElement as HTMLElement;
  const [actions, taps] = [vi.fn(), vi.fn()];
  fixture.componentInstance.eventAction.subscribe(actions);
  // Listens on the card's host element, where a list would receive clicks that bubble up from
  // inside.
  card.addEventListener('click', taps);
  await fixture.whenStable();

  // The share button comes last among the links. Its click must emit the action and stop before it
  // reaches the host.
  card.querySelector<HTMLElement>('.links button:last-child')!.click();
  expect(actions.mock.calls).toEqual([[EventCardAction.SHARE]]);
  expect(taps).not.toHaveBeenCalled();
  card.querySelector<HTMLElement>('h2 button')!.click();
  expect(taps).toHaveBeenCalledOnce();
});

it('counts an event each time it is shown, but not a newer record of the same event', async () => {
  const { fixture, usage } = showCard();
  const other = { ...concert, id: 'other' };
  // The third event is a new object with the same id as the second, so four inputs give three
  // counts. Going back to the first event counts again.
  for (const event of [concert, other, { ...other }, concert]) {
    fixture.componentRef.setInput('event', event);
    await fixture.whenStable();
  }
  expect(usage.addEventCount.mock.calls).toEqual([concert, other, concert].map((event) => [event, 'seen']));
});

it('shows the distance, unless the event is at a secret place', async () => {
  const { fixture } = showCard();
  const location = { lat: -33.9, lon: 18.4 };
  // The distance needs a point to measure from, so the store gets a city with a location, 0.1
  // degrees of latitude from the event.
  TestBed.inject(StoreService).setObject('city', { title: 'around me', location: { lat: -34, lon: 18.4 } });
  const icons = async (event: object) => {
    // Starts from the plain concert each time, so the address of one call does not linger in the
    // next.
    fixture.componentRef.setInput('event', { ...concert, location, ...event });
    await fixture.whenStable();
    const found = (fixture.nativeElement as HTMLElement).querySelectorAll('.links ion-icon');
    return Array.from(found, (icon) => icon.getAttribute('name'));
  };
  expect(await icons({ address: { city: 'Cape Town' } })).toEqual(['location-outline', 'share-social-outline']);
  // The coordinates are still there; the missing address alone marks the place as secret and
  // removes the distance.
  expect(await icons({})).toEqual(['share-social-outline']);
});
