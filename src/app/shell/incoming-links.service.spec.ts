/*
 * Checks how an address reaches `consumeDynamicLink`, once through `open` and once through
 * `listen` with a saved link. Fakes stand in for the services that would navigate or show modals,
 * while the store and `keptLink` are the real ones, so the second test must fill them before it
 * calls `listen`.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { keptLink } from 'app/core/kept-link';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { StartCityService } from 'app/location/start-city.service';
import { RouterService } from 'app/notifications/links/router.service';
import { EMPTY } from 'rxjs';
import { IncomingLinksService } from './incoming-links.service';

describe('IncomingLinksService', () => {
  it('opens a link with its sign-in codes, and logs it without them', async () => {
    const router = { consumeDynamicLink: vi.fn() };
    const logger = { log: vi.fn() };
    TestBed.configureTestingModule({
      providers: [
        { provide: RouterService, useValue: router },
        { provide: LoggerService, useValue: logger },
        { provide: FeedbackService, useValue: { closeModals: () => undefined } },
      ],
    });
    // The service removes `/share/` from the path, and passes its presence on as the third
    // argument, `true`.
    await TestBed.inject(IncomingLinksService).open('https://zelk.example/share/welcome?code=12&state=34');

    expect(router.consumeDynamicLink).toHaveBeenCalledWith(
      'https://zelk.example/welcome?code=12&state=34',
      false,
      true,
    );
    expect(logger.log).toHaveBeenCalledWith(
      'APP OPENED WITH URL: https://zelk.example/welcome?code=…&state=…',
      expect.anything(),
    );
  });

  it('opens a saved link once all modals are closed, and does not delay other questions before that', async () => {
    const router = { consumeDynamicLink: vi.fn() };
    // Hands back the promise that it gets, so that the service's own wait for the link still
    // works.
    const askAfter = vi.fn((way: Promise<void>) => way);
    let answerQuestion!: () => void;
    // `answerQuestion` is set only when the service calls `modalsClosed`, so a defined value
    // proves that the service has got that far and is now waiting.
    const modalsClosed = () => new Promise<void>((resolve) => (answerQuestion = resolve));
    TestBed.configureTestingModule({
      providers: [
        { provide: Router, useValue: { url: '/tabs/tabs/places', events: EMPTY } },
        { provide: RouterService, useValue: router },
        { provide: FeedbackService, useValue: { modalsClosed } },
        { provide: StartCityService, useValue: { askAfter } },
      ],
    });
    const store = TestBed.inject(StoreService);
    // The service waits for both keys, and `first-steps` must be exactly `false`: an unset key
    // doesn't count.
    store.setKey('authenticated', true);
    store.setKey('first-steps', false);
    await keptLink.save('https://zelk.example/place?id=bar');

    TestBed.inject(IncomingLinksService).listen();
    await vi.waitFor(() => expect(answerQuestion).toBeDefined());
    expect(askAfter).not.toHaveBeenCalled();
    answerQuestion();
    await vi.waitFor(() => expect(router.consumeDynamicLink.mock.lastCall?.[0]).toMatch('place?id=bar'));
    expect(askAfter).toHaveBeenCalledOnce();
  });
});
