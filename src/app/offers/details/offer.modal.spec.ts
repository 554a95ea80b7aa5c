/*
 * Tests the offer modal with OffersService and FeedbackService replaced by mocks, so each test
 * decides what a request answers and sees which toasts appear. An offer reaches the modal in three
 * ways: directly, by its id, or as a live signal from a loyalty card. The tests follow each way to
 * the text on the page and the state of the claim button, and then cover failed, missing and late
 * answers.
 */
import { signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { ErrorType } from 'app/api/error-type';
import type { SpecialOffer } from 'app/api/models/offer';
import { setIcons } from 'app/core/icons';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { CardReward } from '../card-reward';
import { OffersService } from '../offers.service';
import { OfferModalComponent } from './offer.modal';

describe('OfferModalComponent', () => {
  const getSpecialById = vi.fn();
  const showToast = vi.fn();

  async function open(inputs: object): Promise<ComponentFixture<OfferModalComponent>> {
    const fixture = TestBed.createComponent(OfferModalComponent);
    // Inputs are set before the first rendering, because ngOnInit uses them to decide whether to
    // read an offer or close.
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    await settled(fixture);
    return fixture;
  }

  // The timer lets promise callbacks that are already queued run first; then whenStable waits
  // until Angular has rendered their results.
  async function settled(fixture: ComponentFixture<OfferModalComponent>): Promise<void> {
    await new Promise((resolve) => setTimeout(resolve));
    await fixture.whenStable();
  }

  beforeAll(setIcons);

  beforeEach(() => {
    // The mocks are shared by all tests, so answers and calls of an earlier test must be dropped,
    // or its toasts would count in the next one.
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: FeedbackService, useValue: { showToast } },
        { provide: OffersService, useValue: { getSpecialById } },
      ],
    });
  });

  const reward: SpecialOffer = { title: 'A bottle', type: 'REWARD', loyaltyPointsRequired: 150 };

  it.each([
    { name: 'a perk', inputs: { offer: { type: 'PERK' } }, says: 'Available Today', canClaim: true },
    {
      name: 'a perk that has ended',
      inputs: { offer: { type: 'PERK', endDate: '2015-06-15' } },
      says: 'no longer available',
      canClaim: false,
    },
    {
      name: 'an offer for checking in',
      inputs: { offer: { type: 'CHECKIN_OFFER' } },
      says: 'Get it by checking in at the venue',
      canClaim: false,
    },
    {
      name: 'a linked perk',
      inputs: { offerId: 'song' },
      read: { type: 'PERK' },
      says: 'Available Today',
      canClaim: true,
    },
    {
      name: 'an offer for inviting friends',
      inputs: { offerId: 'coffee' },
      read: { type: 'SHARE' },
      says: 'Get it by inviting friends',
      canClaim: false,
    },
    // Claiming a loyalty reward through a link would cost the user no points, so the modal doesn't allow it.
    {
      name: 'a linked loyalty reward',
      inputs: { offerId: 'bottle' },
      read: reward,
      says: 'Claim it on your loyalty card',
      canClaim: false,
    },
  ])('shows “$says” for $name, can be claimed: $canClaim', async ({ inputs, read, says, canClaim }) => {
    // Cases with an `offer` input leave `read` undefined. That does no harm, because the modal's
    // first load returns the input without a request.
    getSpecialById.mockResolvedValue(read);
    const { nativeElement } = await open(inputs);
    // Line breaks and indentation of the template end up in the text, so they are reduced to
    // single spaces before the comparison.
    expect(nativeElement.textContent.replace(/\s+/g, ' ')).toContain(says);
    expect(nativeElement.querySelector('ion-footer ion-button').disabled).toBe(!canClaim);
  });

  it('updates a reward of a loyalty card while it is open', async () => {
    const live = signal<CardReward>({ offer: reward, missing: '30 points to go' });
    const seen = signal<SpecialOffer | null>(null);
    const fixture = await open({ reward: live, seen });
    const text = () => fixture.nativeElement.textContent.replace(/\s+/g, ' ');
    const button = fixture.nativeElement.querySelector('ion-footer ion-button');
    // A reason in `missing` takes the place of the availability text and disables the button.
    expect([text().includes('30 points to go'), text().includes('Available Today')]).toEqual([true, false]);
    expect(button.disabled).toBe(true);
    // The price rises from 150 to 200 while the reason disappears, so the page has to follow both
    // changes without being opened again.
    live.set({ offer: { ...reward, loyaltyPointsRequired: 200 }, missing: null });
    await settled(fixture);
    expect([text().includes('to go'), text().includes('Available Today')]).toEqual([false, true]);
    expect([button.disabled, button.textContent.trim()]).toEqual([false, 'Claim Reward (200 points)']);
    button.click();
    // The user doesn't see changes that arrive while the modal closes.
    live.set({ offer: { ...reward, loyaltyPointsRequired: 500 }, missing: null });
    await settled(fixture);
    // Claiming stores the shown offer before the modal closes, so the caller gets the price of 200
    // that was on the button, not the later 500.
    expect(seen()?.loyaltyPointsRequired).toBe(200);
  });

  it('offers a retry after a failure, and closes with a toast if the offer does not exist', async () => {
    // The first request fails and the next finds nothing. These differ: a failure can be retried,
    // while null means that the offer is gone.
    getSpecialById.mockResolvedValueOnce(ErrorType.ERROR).mockResolvedValue(null);
    const fixture = await open({ offerId: 'gone' });
    expect(showToast).not.toHaveBeenCalled();
    fixture.nativeElement.querySelector('error-type ion-button').click();
    await settled(fixture);
    expect(showToast.mock.calls.map(([message]) => message)).toEqual(['This offer is no longer available!']);
  });

  it('shows no toast after it was closed', async () => {
    let answer!: (offer: null) => void;
    // Keeps the promise's resolve function, so that the test can answer after the modal has been
    // destroyed.
    getSpecialById.mockReturnValue(new Promise((resolve) => (answer = resolve)));
    const fixture = await open({ offerId: 'gone' });
    fixture.destroy();
    // For an open modal, this null would lead to the toast about a missing offer.
    answer(null);
    await fixture.whenStable();
    expect(showToast).not.toHaveBeenCalled();
  });
});
