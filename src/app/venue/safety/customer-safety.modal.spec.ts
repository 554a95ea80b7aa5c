/*
 * Renders the safety modal with different safety data and compares the texts that appear. Each
 * case lists the expected texts in the order of the page. In every case, the call button must be
 * there, and the opening must be tracked exactly once.
 */
import { TestBed } from '@angular/core/testing';
import type { SafetyData } from 'app/api/models/entity';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { setIcons } from 'app/core/icons';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { CustomerSafetyModalComponent } from './customer-safety.modal';

describe('customer safety', () => {
  const trackEvent = vi.fn();

  beforeAll(setIcons);

  beforeEach(() => {
    trackEvent.mockReset();
    TestBed.configureTestingModule({
      providers: [
        { provide: FeedbackService, useValue: {} },
        { provide: AnalyticsService, useValue: { trackEvent } },
      ],
    });
  });

  // In the second case, the lists are empty and no text is expected, not even the title. The
  // heading "Safe Here" belongs to the measures and appears only with them.
  it.each<[string, SafetyData | null, string[]]>([
    ['nothing', null, []],
    ['a title and a description', { title: 'safe here', description: 'Ask us', list: [], links: [] }, []],
    ['a date', { updated: '2024-06-05' }, ['Last Updated: Jun 5, 2024']],
    ['an invalid date', { updated: 'last summer' }, []],
    ['measures', { title: 'safe here', list: ['Lit door', 'First aid'] }, ['Safe Here', 'Lit door', 'First aid']],
    ['links', { links: ['a.example'] }, ['Useful Links', 'a.example']],
  ])('shows the available safety data, and always the call button: %s', async (_, venueSafetyData, shown) => {
    const fixture = TestBed.createComponent(CustomerSafetyModalComponent);
    fixture.componentRef.setInput('entity', { venueSafetyData });
    await fixture.whenStable();
    const page = fixture.nativeElement as HTMLElement;
    // Collects just the muted texts and the headings, list items and spans inside sections, so
    // other texts on the page don't affect the comparison.
    const texts = [...page.querySelectorAll('.muted, section :is(h2, li, span)')].map(({ textContent }) => textContent);
    expect(texts.map((text) => text.trim())).toEqual(shown);
    expect(page.querySelector('ion-footer ion-button')!.textContent).toContain('Call 888');
    expect(trackEvent.mock.calls).toEqual([['App Feature Used', { feature: 'Customer Safety' }]]);
  });
});
