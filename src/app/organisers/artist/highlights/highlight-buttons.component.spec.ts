/*
 * Checks the order of the buttons and which of them open the modal, with a mock in place of
 * FeedbackService.
 */
import { TestBed } from '@angular/core/testing';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { HighlightButtons } from './highlight-buttons.component';

it('shows the groups in their order, and opens those that have a video', async () => {
  const openModal = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: FeedbackService, useValue: { openModal } }] });
  const withVideo = { title: 'b', order: 1, highlights: [{ videoUrl: 'evening' }] };
  // The groups cover three cases: an empty list of videos, no list and no order, and one video. A
  // missing order counts as 0, so "a" comes before "b" with 1 and "c" with 2.
  const groups = [{ title: 'c', order: 2, highlights: [] }, { title: 'a', order: 1 }, withVideo];
  const fixture = TestBed.createComponent(HighlightButtons);
  fixture.componentRef.setInput('highlights', groups);
  await fixture.whenStable();

  const buttons = [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
  expect(buttons.map((button) => button.textContent.trim())).toEqual(['a', 'b', 'c']);
  // The input array must keep its own order, so the sorting has to work on a copy.
  expect(groups[0].title).toBe('c');
  buttons.forEach((button) => button.click());
  expect(openModal).toHaveBeenCalledExactlyOnceWith('highlight-modal', { highlight: withVideo }, 'image-modal');
});
