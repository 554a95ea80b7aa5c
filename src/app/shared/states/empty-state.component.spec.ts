/*
 * Checks that the message waits for the illustration, with a fake `IntersectionObserver` that
 * reports a view when the test says so.
 */
import { TestBed } from '@angular/core/testing';
import { EmptyStateComponent } from './empty-state.component';

it('shows the message of an empty state once its illustration is in view', async () => {
  const scrollIntoView: (() => void)[] = [];
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(report: (entries: { isIntersecting: boolean }[]) => void) {
        // Keeps the report for later instead of sending it, so the test can first check that no
        // paragraph exists.
        scrollIntoView.push(() => report([{ isIntersecting: true }]));
      }
      observe() {}
      disconnect() {}
    },
  );
  const fixture = TestBed.createComponent(EmptyStateComponent);
  const message = () => (fixture.nativeElement as HTMLElement).querySelector('p')?.textContent;
  await fixture.whenStable();
  expect(message()).toBeUndefined();

  scrollIntoView.forEach((scroll) => scroll());
  await fixture.whenStable();
  expect(message()).toBe('Nothing to see here...');
  vi.unstubAllGlobals();
});
