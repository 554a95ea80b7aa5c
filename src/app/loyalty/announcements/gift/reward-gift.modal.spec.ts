import { TestBed } from '@angular/core/testing';
import { ErrorType } from 'app/api/error-type';
import type { ClaimedOffer } from 'app/api/models/offer';
import { setIcons } from 'app/core/icons';
import { StoreService } from 'app/core/store/store.service';
import { ClaimedOffersService } from 'app/offers/claimed-offers.service';
import { RewardGiftModalComponent } from './reward-gift.modal';

describe('a gift', () => {
  const dismiss = vi.fn();

  async function open(claim: ClaimedOffer | null | ErrorType, inputs = {}): Promise<string> {
    TestBed.configureTestingModule({
      providers: [{ provide: ClaimedOffersService, useValue: { getClaimedOffer: async () => claim } }],
    });
    TestBed.inject(StoreService).updateCounter('offers', 1);
    const fixture = TestBed.createComponent(RewardGiftModalComponent);
    const modal = Object.assign(document.createElement('ion-modal'), { dismiss });
    modal.append(fixture.nativeElement);
    for (const [name, value] of Object.entries({ rewardId: 'cake', ...inputs })) {
      fixture.componentRef.setInput(name, value);
    }
    await fixture.whenStable();
    return modal.querySelector('p')?.textContent ?? '';
  }

  beforeAll(setIcons);
  beforeEach(() => dismiss.mockReset());

  it.each([
    { businessName: 'Ember', publisher: { businessName: 'Salt' }, from: 'Ember' },
    { businessName: undefined, publisher: { businessName: 'Salt' }, from: 'Salt' },
    { businessName: undefined, publisher: null, from: 'Zelk Trovane' },
  ])('of $businessName and $publisher is told as "$from"', async ({ businessName, publisher, from }) => {
    expect(await open({ id: 'cake', offer: { title: 'A cake' }, publisher }, { businessName })).toBe(
      `You've received a reward from ${from}: A cake`,
    );
    expect(dismiss).not.toHaveBeenCalled();
  });

  it.each([
    { claim: null, badges: 0 },
    { claim: { id: 'cake' }, badges: 0 },
    { claim: { id: 'cake', offer: { title: 'A cake' }, activated: '2026-01-01T10:00:00Z' }, badges: 0 },
    // After a failure the gift may exist all the same: its badge stays.
    { claim: ErrorType.ERROR, badges: 1 },
    { claim: ErrorType.NETWORK, badges: 1 },
  ])('closes when $claim comes, and leaves $badges badges', async ({ claim, badges }) => {
    await open(claim);
    expect(dismiss).toHaveBeenCalled();
    const { offers, profile } = TestBed.inject(StoreService).getObject('counterStore')!;
    expect([offers.count, profile.count]).toEqual([badges, badges]);
  });
});
