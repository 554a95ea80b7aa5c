/*
 * Tests the claimed-offer page by what it renders: the footer buttons, the texts and the timer
 * element. The services that would reach the backend are mocks shared by the whole file, while the
 * store and the event bus are the injected ones. A test first programs the mocks, then opens the
 * page, which starts loading at once, and compares the buttons after each round of answers. The
 * asserted call counts hold only if the mocks' calls are cleared between tests.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import type { ClaimedOffer, SpecialOffer } from 'app/api/models/offer';
import { EventBusService } from 'app/core/event-bus.service';
import { setIcons } from 'app/core/icons';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { ClaimedOffersService } from '../claimed-offers.service';
import { OfferHeader } from '../details/offer-header.component';
import { OffersService } from '../offers.service';
import { SlideButtonComponent } from './slide-button.component';
import { UserOfferPage } from './user-offer.page';

setIcons();

/**
 * A mock that a test hasn't programmed returns undefined. For `isBeingUsed` this means no, so the
 * page doesn't resume a redemption when it opens.
 */
const claims = {
  checkForLoyaltyCard: vi.fn(),
  getClaimedOffer: vi.fn(),
  isAtVenue: vi.fn(),
  forgetUse: vi.fn(),
  isBeingUsed: vi.fn(),
  redeemOffer: vi.fn(),
};
const getVenuesForUse = vi.fn();
const feedback = { showToast: vi.fn(), clearToast: vi.fn(), closeModal: vi.fn() };
/**
 * The tables of `it.each` call this when the file is loaded, not when their test runs, so the ages
 * need some margin.
 */
const minutesAgo = (minutes: number) => new Date(Date.now() - minutes * 60_000).toISOString();

let fixture: ComponentFixture<UserOfferPage>;
let page: HTMLElement;

beforeEach(() => {
  // By default the venues load at once, so the button doesn't have to wait for them.
  getVenuesForUse.mockResolvedValue({ known: [], areAll: true });
  // Empty objects are enough for injection. A test that reached one of their methods would fail
  // with a TypeError.
  const others = [LinksService, NavController];
  TestBed.configureTestingModule({
    providers: [
      { provide: ClaimedOffersService, useValue: claims },
      { provide: FeedbackService, useValue: feedback },
      { provide: OffersService, useValue: { getVenuesForUse } },
      ...others.map((service) => ({ provide: service, useValue: {} })),
    ],
  });
  // Keeps only the projected content, so what the page places inside the header still renders.
  TestBed.overrideTemplate(OfferHeader, '<ng-content />');
});

/**
 * Passes the whole claim and no id, so the page calls neither `showSavedList` nor
 * `getClaimedOffer`. The publisher's id is needed to look for a loyalty card.
 */
const open = (offer: SpecialOffer, claim: ClaimedOffer = {}) =>
  openWith({ userOffer: { publisherId: 'salt', ...claim, offer } });

async function openWith(inputs: object): Promise<void> {
  fixture = TestBed.createComponent(UserOfferPage);
  // The inputs must be set before the first change detection, because `ngOnInit` reads the id only
  // once.
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  await settled();
  page = fixture.nativeElement as HTMLElement;
}

async function settled(): Promise<void> {
  // A timer runs after the promise callbacks that are already queued, so a chain of resolved mocks
  // has finished by then. This needs the real `setTimeout`: with a fake one, the wait would never
  // end.
  await new Promise((resolve) => setTimeout(resolve)); // Wait for the mocked responses.
  await fixture.whenStable();
}

/**
 * Lists the footer buttons in page order, and is empty if there are none. Only the text after the
 * last full stop counts: a disabled button with the text "A.B" gives "B (disabled)".
 */
const buttons = () =>
  Array.from(page.querySelectorAll<HTMLIonButtonElement>('ion-footer ion-button'), (button) =>
    [button.textContent.trim().split('.').at(-1), button.disabled ? ' (disabled)' : ''].join(''),
  );

const activate = 'Activate Now';
const remove = 'Remove Reward';

it.each<{ name: string; offer: SpecialOffer; claim?: ClaimedOffer; hasCard?: boolean; offers: string[] }>([
  { name: 'can be used now', offer: { type: 'OFFER' }, offers: [activate] },
  { name: 'is not available today', offer: { daysAvailable: [-1] }, offers: [`${activate} (disabled)`] },
  { name: 'needs a loyalty card that the user has', offer: { type: 'REWARD' }, hasCard: true, offers: [activate] },
  {
    name: 'needs a loyalty card that the user lacks',
    offer: { type: 'REWARD' },
    hasCard: false,
    offers: [`${activate} (disabled)`],
  },
  { name: 'has to be booked by e-mail', offer: { contactToClaim: true }, offers: ['Contact to claim'] },
  { name: 'is being shown to the staff', offer: {}, claim: { activated: minutesAgo(10) }, offers: [] },
  { name: 'was used an hour ago', offer: {}, claim: { activated: minutesAgo(60) }, offers: [remove] },
])('shows the right buttons for a claim that $name', async ({ offer, claim, hasCard, offers }) => {
  // Rows without `hasCard` resolve to undefined, which has no effect: `readMembership` returns
  // before it asks, unless the type requires a card.
  claims.checkForLoyaltyCard.mockResolvedValue(hasCard);
  await open(offer, claim);
  expect(buttons()).toEqual(offers);
});

it('shows a saved claim at once, and enables its button when all details have loaded', async () => {
  // Only the intervals are faked, to skip the pauses between retries. `settled` still needs the
  // real `setTimeout`.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  const claim: ClaimedOffer = { id: '1', offer: { title: 'A song', type: 'REWARD', availableEntities: ['bar'] } };
  const store = TestBed.inject(StoreService);
  store.setKey('authenticated', true);
  store.setList('userOffers', { items: [claim], nextToken: null });
  // Each load asks for the card once, so three errors last for three loads. The first load also
  // fails on the claim, the second on the venues, and the third on the card alone. The fourth
  // succeeds.
  for (let tries = 0; tries < 3; tries++) claims.checkForLoyaltyCard.mockResolvedValueOnce('ERROR');
  claims.checkForLoyaltyCard.mockResolvedValue(true);
  claims.getClaimedOffer.mockResolvedValueOnce('NETWORK').mockResolvedValue(claim);
  const venues = { known: [{ id: 'bar', title: 'Bar' }], areAll: true };
  getVenuesForUse.mockResolvedValueOnce('NETWORK').mockResolvedValue(venues);

  await openWith({ id: '1' });
  // Each pass checks the page after one failed load, then triggers the next load. The fourth load
  // therefore runs at the end of the last pass.
  for (const reason of ['No Internet!', 'No Internet!', "We're still checking where you can use this."]) {
    expect(page.textContent).toContain('A Song');
    expect(page.textContent).toContain('Show a member of staff and enjoy!');
    expect(page.textContent).toContain(reason);
    expect(buttons()).toEqual([`${activate} (disabled)`]);
    vi.advanceTimersByTime(6000); // The longest pause between two retries.
    await settled();
  }
  expect(page.textContent).toContain('Bar');
  expect(buttons()).toEqual([activate]);
  // A toast appears only if the page has nothing to show and closes. Here the copy from the list
  // stays visible.
  expect(feedback.showToast).not.toHaveBeenCalled();
  vi.useRealTimers();
});

const getPoints = () => TestBed.inject(EventBusService).publish('points:received');
const comeBack = () => document.dispatchEvent(new Event('visibilitychange'));

it.each([
  { when: 'the user gets points', happens: getPoints },
  { when: 'the user returns to the app', happens: comeBack },
])('looks for a missing loyalty card again when $when', async ({ happens }) => {
  claims.checkForLoyaltyCard.mockResolvedValueOnce(false).mockResolvedValueOnce(true);
  await open({ type: 'REWARD' });
  expect(buttons()).toEqual([`${activate} (disabled)`]);
  happens();
  await settled();
  expect(buttons()).toEqual([activate]);
  // The card is known by now, so `lookForCard` asks nothing, and the count stays at two.
  getPoints();
  await settled();
  expect(claims.checkForLoyaltyCard).toHaveBeenCalledTimes(2);
});

it('enables the button if the user gets points while the first request for the loyalty card is running', async () => {
  // The Promise constructor runs its callback immediately, so this is assigned before the page
  // opens.
  let answerLate!: (hasCard: boolean) => void;
  claims.checkForLoyaltyCard
    .mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve)))
    .mockResolvedValueOnce(true);
  await open({ type: 'REWARD' });
  getPoints();
  await settled();
  // The older request answers last, and without the card. `readMembership` must keep the true that
  // it already has.
  answerLate(false);
  await settled();
  expect(buttons()).toEqual([activate]);
});

it('enables the button after 2 seconds, even if the names of the venues have not loaded', async () => {
  // Fakes the timer behind the two-second limit. `settled` can't be used here, so the test
  // advances the time and renders by hand.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  let fail!: (failure: string) => void;
  getVenuesForUse.mockReturnValue(new Promise((resolve) => (fail = resolve)));
  fixture = TestBed.createComponent(UserOfferPage);
  fixture.componentRef.setInput('userOffer', { offer: { type: 'OFFER', availableEntities: ['bar', 'café'] } });
  page = fixture.nativeElement as HTMLElement;
  const looks: string[][] = [];
  // The looks are taken after 0, 1900 and 2000 ms in total, so the last one falls exactly on the
  // limit.
  for (const wait of [0, 1900, 100]) {
    await vi.advanceTimersByTimeAsync(wait);
    fixture.detectChanges();
    looks.push(buttons());
  }
  // Failures arrive as resolved values, not as rejections. The venues stay unknown, but the button
  // must remain enabled.
  fail('NETWORK');
  await vi.advanceTimersByTimeAsync(0);
  fixture.detectChanges();
  vi.useRealTimers();
  expect([...looks, buttons()]).toEqual([
    [`${activate} (disabled)`],
    [`${activate} (disabled)`],
    [activate],
    [activate],
  ]);
  expect(page.textContent).toContain('Fetching venue info');
});

it.each([
  { knows: 'the list', listed: minutesAgo(1), used: null },
  { knows: 'the page', listed: null, used: { activated: minutesAgo(1), offer: {} } },
])('ignores a stale response without the use if $knows has the use', async ({ listed, used }) => {
  const claim: ClaimedOffer = { id: '1', offer: {} };
  const store = TestBed.inject(StoreService);
  store.setKey('authenticated', true);
  store.setList('userOffers', { items: [{ ...claim, activated: listed }], nextToken: null });
  // In the row where the page has the use, `ngOnInit` takes up the running redemption, and its
  // answer becomes the page's record. The response of `getClaimedOffer`, which lacks the use, must
  // not replace it.
  claims.isBeingUsed.mockReturnValueOnce(!!used);
  claims.redeemOffer.mockResolvedValue(used);
  claims.getClaimedOffer.mockResolvedValue(claim);
  await openWith({ id: '1' });
  expect({ buttons: buttons(), isShown: !!page.querySelector('[role=timer]') }).toEqual({ buttons: [], isShown: true });
});

it('enables the button of an open claim as soon as its hours begin', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-05-20T16:58') });
  await open({ startTime: '17:00', endTime: '19:00' });
  expect(buttons()).toEqual([`${activate} (disabled)`]);
  // Moving the clock doesn't make the page render again. The event below does, and the time is
  // then past 17:00.
  vi.setSystemTime(new Date('2026-05-20T17:01'));
  document.dispatchEvent(new Event('visibilitychange')); // The user comes back to the app.
  await fixture.whenStable();
  expect(buttons()).toEqual([activate]);
  vi.useRealTimers();
});

// The first row needs no answer, because `activate` doesn't redeem the offer when `isAtVenue`
// gives false.
it.each([
  { name: 'restores the button away from the venue', isThere: false, looks: { buttons: [activate], isShown: false } },
  { name: 'restores the button if the use fails', answer: null, looks: { buttons: [activate], isShown: false } },
  {
    name: 'starts the countdown if the use succeeds',
    answer: { activated: minutesAgo(0), offer: {} },
    looks: { buttons: [], isShown: true },
  },
])('after the slide, $name', async ({ isThere = true, answer, looks }) => {
  const venues = { known: [], areAll: false };
  getVenuesForUse.mockResolvedValue(venues);
  claims.isAtVenue.mockResolvedValue(isThere);
  claims.redeemOffer.mockResolvedValue(answer);
  await open({});
  page.querySelector<HTMLElement>('ion-footer ion-button')!.click();
  await fixture.whenStable();
  const slide = fixture.debugElement.query(
    ({ componentInstance }) => componentInstance instanceof SlideButtonComponent,
  );
  // Emits the output directly, in place of the sliding gesture.
  (slide.componentInstance as SlideButtonComponent).slideCompleted.emit(true);
  await fixture.whenStable();
  expect({ buttons: buttons(), isShown: !!page.querySelector('[role=timer]') }).toEqual(looks);
  expect(claims.isAtVenue).toHaveBeenCalledWith(expect.anything(), venues);
});
