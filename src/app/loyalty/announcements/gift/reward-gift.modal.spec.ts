/*
 * Opens the gift modal with a stubbed claim, then checks the text on the page and the offers badge
 * in the store. Each test goes through `open`, which sets the stub's answer before the component
 * exists, because the component starts loading as soon as it is initialised. A usable claim shows
 * the gift and changes the badge. A missing or used-up claim and a failed request show a text
 * instead and leave the badge alone.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { ErrorType } from 'app/api/error-type';
import type { ClaimedOffer } from 'app/api/models/offer';
import { setIcons } from 'app/core/icons';
import { StoreService } from 'app/core/store/store.service';
import { ClaimedOffersService } from 'app/offers/claimed-offers.service';
import { RewardGiftModalComponent } from './reward-gift.modal';

describe('RewardGiftModalComponent', () => {
  let fixture: ComponentFixture<RewardGiftModalComponent>;
  const getClaimedOffer = vi.fn<() => Promise<ClaimedOffer | null | ErrorType>>();
  // Collapses the template's whitespace so that whole texts can be compared. Neighbouring elements
  // without whitespace between them run together, hence `wrong.Try Again` in an expectation below.
  const shown = () => (fixture.nativeElement as HTMLElement).textContent.replace(/\s+/g, ' ').trim();

  async function open(claim: ClaimedOffer | null | ErrorType, inputs = {}): Promise<string> {
    getClaimedOffer.mockResolvedValue(claim);
    fixture = TestBed.createComponent(RewardGiftModalComponent);
    for (const [name, value] of Object.entries({ rewardId: 'cake', ...inputs })) {
      // The inputs must be set before the first change detection, as ngOnInit reads the required
      // `rewardId`.
      fixture.componentRef.setInput(name, value);
    }
    await fixture.whenStable();
    return shown();
  }

  beforeAll(setIcons);

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [{ provide: ClaimedOffersService, useValue: { getClaimedOffer } }],
    });
  });

  it.each([
    { name: 'the given business', businessName: 'Ember', publisher: { businessName: 'Salt' }, from: 'Ember' },
    { name: 'the business of the reward', businessName: undefined, publisher: { businessName: 'Salt' }, from: 'Salt' },
    { name: 'Zelk Trovane if no business is known', businessName: undefined, publisher: null, from: 'Zelk Trovane' },
  ])('names the sender: $name', async ({ businessName, publisher, from }) => {
    expect(await open({ id: 'cake', offer: { title: 'A cake' }, publisher }, { businessName })).toContain(
      `You've received a reward from ${from}: A cake`,
    );
    expect(TestBed.inject(StoreService).getObject('counterStore')?.['offers'].count).toBe(1);
  });

  // For a link, the gift is added to the count: 2 + 1 = 3. Otherwise the modal passes true as the
  // third argument of updateCounter, and the count becomes 1 whatever it was before.
  it.each([
    { isFromLink: true, others: 2, now: 3 },
    { isFromLink: false, others: 2, now: 1 },
  ])(
    'changes the badge of the offers from $others to $now, opened by a link: $isFromLink',
    async ({ isFromLink, others, now }) => {
      TestBed.inject(StoreService).updateCounter('offers', others);
      await open({ id: 'cake', offer: { title: 'A cake' } }, { isFromLink });
      expect(TestBed.inject(StoreService).getObject('counterStore')?.['offers'].count).toBe(now);
    },
  );

  // Null and an activated claim both end in the state `GONE`, so they share a text. An ErrorType
  // is kept as the failure and has its own text.
  it.each([
    { name: 'a missing reward', claim: null, says: 'This offer is no longer available!' },
    {
      name: 'an activated reward',
      claim: { id: 'cake', offer: { title: 'A cake' }, activated: '2026-01-01T10:00:00Z' },
      says: 'This offer is no longer available!',
    },
    { name: "another user's reward", claim: ErrorType.FOREIGN, says: 'This was sent to somebody else.' },
    { name: 'a failed request', claim: ErrorType.ERROR, says: 'Oooops! Something went wrong.Try Again' },
  ])('shows "$says" for $name, and leaves the badge unchanged', async ({ claim, says }) => {
    expect(await open(claim)).toBe(says);
    expect(TestBed.inject(StoreService).getObject('counterStore')).toBeNull();
  });

  it('loads the gift once the connection is back, and shows the failure until then', async () => {
    const failure = await open(ErrorType.NETWORK);
    const store = TestBed.inject(StoreService);
    let answer!: (claim: ClaimedOffer) => void;
    // Holds the second response back until `answer` is called, so that the page can be checked
    // while the retry is still running.
    getClaimedOffer.mockReturnValue(new Promise((resolve) => (answer = resolve)));
    store.setKey('isOffline', true);
    store.setKey('isOffline', false);
    await fixture.whenStable();
    // The automatic retry calls `load` directly, which replaces the failure only after the
    // response. Only readAgain clears it beforehand.
    expect(shown()).toBe(failure);
    answer({ id: 'cake', offer: { title: 'A cake' } });
    await vi.waitFor(() => expect(shown()).toContain('A cake'));
  });
});
