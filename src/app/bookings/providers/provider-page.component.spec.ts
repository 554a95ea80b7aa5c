/*
 * Checks that a provider's page counts as a booking only after it has stayed open for five
 * seconds. The page gets stubbed services and a venue with a provider that can be framed, and then
 * fake time passes before and after it is destroyed.
 */
import { TestBed } from '@angular/core/testing';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { setIcons } from 'app/core/icons';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { UsageService } from 'app/core/utils/usage.service';
import { ProviderPage } from './provider-page.component';

beforeAll(setIcons);
afterEach(() => vi.useRealTimers());

it.each([
  ['counts a booking if the page is open for five seconds', 5000, 1],
  ['counts no booking if the page is closed before', 4900, 0],
])('%s', async (_, stay, times) => {
  const addVenueCount = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: UsageService, useValue: { addVenueCount } },
      { provide: AnalyticsService, useValue: { trackEvent: () => undefined } },
      { provide: FeedbackService, useValue: {} },
      { provide: LinksService, useValue: {} },
    ],
  });
  // Fakes just the two functions that the page's countdown uses. This must come before the page is
  // created, since `ngOnInit` starts the countdown.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const fixture = TestBed.createComponent(ProviderPage);
  // With a provider and an id there is an address to show, so the page doesn't turn to the venue's
  // website.
  const bookingConfig = { bookingProvider: 'TOCK', bookingProviderUsername: 'otter' };
  fixture.componentRef.setInput('venue', { config: { bookingConfig } });
  fixture.componentRef.setInput('wanted', {});
  fixture.detectChanges();
  vi.advanceTimersByTime(stay);
  fixture.destroy();
  // After 4900 ms the countdown had 100 ms left. Going on past that shows that destroying the page
  // has stopped it, and that a booking already counted isn't counted twice.
  vi.advanceTimersByTime(5000);
  expect(addVenueCount).toHaveBeenCalledTimes(times);
});
