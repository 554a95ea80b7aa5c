import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { MyEventsService } from 'app/events/my-events/my-events.service';
import { PushModalsService } from './push-modals.service';

describe('PushModalsService', () => {
  const openModal = vi.fn();
  const showToast = vi.fn();
  const getUserEvent = vi.fn();
  let store: StoreService;
  let modals: PushModalsService;

  beforeEach(() => {
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        provideRouter([{ path: '**', children: [] }]),
        { provide: FeedbackService, useValue: { openModal, showToast } },
        { provide: MyEventsService, useValue: { getUserEvent } },
      ],
    });
    store = TestBed.inject(StoreService);
    modals = TestBed.inject(PushModalsService);
  });

  it('opens a gift only when it is told which', async () => {
    await modals.openRewardGiftModal({ businessName: 'Night Garden' });
    expect(openModal).not.toHaveBeenCalled();

    await modals.openRewardGiftModal({ id: 'cake' });
    expect(openModal.mock.calls[0].slice(0, 2)).toMatchObject(['reward-gift-modal', { rewardId: 'cake' }]);
  });

  it.each([
    { to: '/events?sorted=true', by: 'a tap', opened: 1 },
    { to: '/places', by: 'a tap', opened: 0 },
    { to: '/places', by: 'itself', opened: 1 },
  ])('opens $opened invitations when the app goes on to $to by $by meanwhile', async ({ to, by, opened }) => {
    const router = TestBed.inject(Router);
    await router.navigateByUrl('/events');
    getUserEvent.mockImplementation(async () => {
      if (by === 'a tap') document.body.click();
      await router.navigateByUrl(to);
      return { id: 'ann#dinner' };
    });
    await modals.openEventInviteModal('ann#dinner');
    expect(openModal).toHaveBeenCalledTimes(opened);
  });

  it('opens the loyalty card of a user whose record comes after the sign-in is known', async () => {
    const opened = modals.openVirtualLoyaltyCard('bar');
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id: 'ann' });
    await opened;
    expect(openModal.mock.calls[0].slice(0, 2)).toMatchObject(['virtual-loyalty-card-modal', { id: 'ann#bar' }]);
  });

  it('tells guests that a loyalty card needs an account', async () => {
    store.setKey('authenticated', false);
    await modals.openVirtualLoyaltyCard('bar', 'The Blue Room');
    await modals.openVirtualLoyaltyCard('bar');
    expect(showToast.mock.calls.map(([text]) => text)).toEqual(['The Blue Room Loyalty Card', 'Zelk Trovane Loyalty']);
    expect(openModal).not.toHaveBeenCalled();
  });
});
