import { TestBed } from '@angular/core/testing';
import { LoggerService } from 'app/core/logging/logger.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { RouterService } from 'app/notifications/links/router.service';
import { IncomingLinksService } from './incoming-links.service';

describe('IncomingLinksService', () => {
  it('opens a link as it came and logs it without the codes of a sign-in', async () => {
    const router = { consumeDynamicLink: vi.fn() };
    const logger = { log: vi.fn() };
    TestBed.configureTestingModule({
      providers: [
        { provide: RouterService, useValue: router },
        { provide: LoggerService, useValue: logger },
        { provide: FeedbackService, useValue: { closeModals: () => undefined } },
      ],
    });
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
});
