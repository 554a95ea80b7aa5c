/*
 * Checks that a prompt isn't shown if the user opens another page while its code loads, and that
 * it is still shown on a later visit. The fake loader changes the router's address itself, which
 * puts the navigation exactly between the start of the load and the check of the page.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { ConfigService } from 'app/core/config/config.service';
import { preferences } from 'app/core/device/preferences';
import { setModals } from 'app/core/modals';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PromptsService } from './prompts.service';

const invitation = { modal: 'zelk-mailing-list-modal', mark: 'shown-mailing-modal' };
const update = { modal: 'zelk-update-notification-modal', mark: 'shown-app-version-modal' };

describe('PromptsService', () => {
  const openModal = vi.fn();
  const router = { url: '', currentNavigation: () => null };
  /** The page that the user opens while the prompt loads. */
  let next: string;

  beforeEach(async () => {
    openModal.mockReset();
    router.url = '/tabs/tabs/discover';
    // A saved mark would keep the invitation from appearing in the next case.
    for (const { mark } of [invitation, update]) await preferences.remove(mark);
    const load = async () => {
      router.url = next;
      return class {};
    };
    setModals({ [invitation.modal]: load, [update.modal]: load });
    TestBed.configureTestingModule({
      providers: [
        { provide: Router, useValue: router },
        { provide: ConfigService, useValue: { getConfig: async () => ({ token: '99.0.0' }) } },
        { provide: FeedbackService, useValue: { openModal, isOpening: () => false } },
      ],
    });
  });

  afterEach(() => setModals({}));

  it.each([
    { prompt: invitation, inMailingList: false },
    { prompt: update, inMailingList: true },
  ])('shows $prompt.modal another time if the user has left', async ({ prompt, inMailingList }) => {
    // A user who is already in the mailing list gets no invitation, so `loadGuide` goes on to the
    // update prompt.
    TestBed.inject(StoreService).setObject('currentUser', { id: 'ann', inMailingList });
    const prompts = TestBed.inject(PromptsService);
    next = '/place/bar';
    await prompts.loadGuide();
    expect(openModal).not.toHaveBeenCalled();

    // Both are set, because the loader copies `next` to the address again.
    router.url = next = '/tabs/tabs/discover';
    await prompts.loadGuide();
    // A single call in total shows that the first attempt opened nothing.
    expect(openModal.mock.calls.map(([name]) => name)).toEqual([prompt.modal]);
    expect(await preferences.getJson(prompt.mark)).toBeTruthy();
  });
});
