/*
 * Checks when PushModalsService opens a modal and when it holds back. Two shared mocks stand in
 * for the modal opener and the loader of events, while the router is real, because the service
 * compares the user's view before and after loading.
 */
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { MyEventsService } from 'app/my-events/my-events.service';
import { PushModalsService } from './push-modals.service';

describe('PushModalsService', () => {
  const openModal = vi.fn();
  const getUserEvent = vi.fn();
  let modals: PushModalsService;

  beforeEach(() => {
    // The mocks are shared by the tests: without the reset, calls of an earlier test would add to
    // the expected counts.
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

  it('opens a gift only with its id', async () => {
    await modals.openRewardGiftModal({ businessName: 'Night Garden' });
    expect(openModal).not.toHaveBeenCalled();

    // The gift's `id` reaches the modal under the name `rewardId`.
    await modals.openRewardGiftModal({ id: 'cake' });
    expect(openModal.mock.calls[0].slice(0, 2)).toMatchObject(['reward-gift-modal', { rewardId: 'cake' }]);
  });

  // Leaving takes both a tap and another page: a change of the query alone, or a redirect without
  // a tap, still opens the invitation.
  it.each([
    { to: '/events?sorted=true', by: 'a tap', opened: 1 },
    { to: '/places', by: 'a tap', opened: 0 },
    { to: '/places', by: 'itself', opened: 1 },
  ])('opens $opened invitations if the app goes to $to by $by while the event loads', async ({ to, by, opened }) => {
    const router = TestBed.inject(Router);
    await router.navigateByUrl('/events');
    // Navigates inside the load, thus after the service has noted the view '/events' and before it
    // asks whether the user has left.
    getUserEvent.mockImplementation(async () => {
      if (by === 'a tap') document.body.click();
      await router.navigateByUrl(to);
      return { id: 'ann#dinner' };
    });
    await modals.openEventInviteModal('ann#dinner');
    expect(openModal).toHaveBeenCalledTimes(opened);
  });
});
