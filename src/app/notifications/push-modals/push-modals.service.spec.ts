import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { MyEventsService } from 'app/events/my-events/my-events.service';
import { PushModalsService } from './push-modals.service';

describe('PushModalsService', () => {
  const openModal = vi.fn();
  const getUserEvent = vi.fn();
  let modals: PushModalsService;

  beforeEach(() => {
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        provideRouter([{ path: '**', children: [] }]),
        { provide: FeedbackService, useValue: { openModal } },
        { provide: MyEventsService, useValue: { getUserEvent } },
      ],
    });
    modals = TestBed.inject(PushModalsService);
  });

  it('opens a gift only when it is told which', async () => {
    await modals.openRewardGiftModal({ businessName: 'Night Garden' });
    expect(openModal).not.toHaveBeenCalled();

    await modals.openRewardGiftModal({ id: 'cake' });
    expect(openModal.mock.calls[0].slice(0, 2)).toMatchObject(['reward-gift-modal', { rewardId: 'cake' }]);
  });

  it.each([
    { from: '/events', to: '/events?sorted=true', opened: 1 },
    { from: '/events', to: '/places', opened: 0 },
    { from: null, to: '/places', opened: 1 }, // where the app starts
  ])('opens $opened invitations when the user comes from $from to $to meanwhile', async ({ from, to, opened }) => {
    const router = TestBed.inject(Router);
    if (from) await router.navigateByUrl(from);
    getUserEvent.mockImplementation(async () => {
      await router.navigateByUrl(to);
      return { id: 'ann#dinner' };
    });
    await modals.openEventInviteModal('ann#dinner');
    expect(openModal).toHaveBeenCalledTimes(opened);
  });
});
