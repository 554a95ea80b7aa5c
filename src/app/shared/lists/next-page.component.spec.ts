/*
 * Tests when `next-page` asks for a page again after a failure. A small host page passes `failure`
 * in and records the second of each request in `tries`, while fake timers let minutes pass at
 * once.
 */
import { Component, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { ErrorType } from 'app/api/error-type';
import { addIcons } from 'ionicons';
import { NextPageComponent } from './next-page.component';

describe('NextPageComponent after a failure', () => {
  // Shared by the host page and the tests, so a test can end the failure from outside.
  // `beforeEach` sets it anew.
  const failure = signal<ErrorType | null>(null);
  /** The times when the page was requested, in seconds since the start. */
  let tries: number[];
  let start: number;
  let fixture: ComponentFixture<unknown>;
  let router: Router;

  @Component({
    imports: [NextPageComponent],
    template: `<next-page text="Loading" [failure]="failure()" (needed)="ask()" />`,
  })
  class ListPage {
    protected readonly failure = failure;

    /**
     * Doesn't clear `failure` before a retry. A real page clears it, but offline, the retry fails before the component
     * notices that.
     */
    protected ask(): void {
      tries.push(Math.round((Date.now() - start) / 1000));
    }
  }

  const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

  beforeEach(async () => {
    // There is no server for icons in tests.
    addIcons({ wifi: 'data:image/svg+xml;utf8,<svg></svg>' });
    TestBed.configureTestingModule({
      providers: [provideRouter(['news', 'chat'].map((path) => ({ path, children: [] })))],
    });
    router = TestBed.inject(Router);
    await router.navigateByUrl('/news');
    // Faked only once the first navigation is done. `start` is read afterwards, so it comes from
    // the same clock as the times in `ask`.
    vi.useFakeTimers();
    [start, tries] = [Date.now(), []];
    fixture = TestBed.createComponent(ListPage);
    failure.set(ErrorType.ERROR);
    fixture.detectChanges();
  });
  afterEach(() => vi.useRealTimers());

  it('retries with growing pauses until the page has loaded', async () => {
    await wait(200);
    // The pauses double: 10, 20, 40 and 80 seconds. The next try would be due at 310.
    expect(tries).toEqual([10, 30, 70, 150]);
    failure.set(null);
    fixture.detectChanges();
    // Long enough to pass that moment, so a retry that still went out would be counted.
    await wait(600);
    expect(tries.length).toBe(4);
  });

  it.each([
    ['page', (isAway: boolean) => router.navigateByUrl(isAway ? '/chat' : '/news')],
    [
      'app',
      async (isAway: boolean) => {
        vi.spyOn(document, 'hidden', 'get').mockReturnValue(isAway);
        document.dispatchEvent(new Event('visibilitychange'));
      },
    ],
  ])('does not retry while another %s is open, but as soon as the user returns', async (_, turn) => {
    await wait(15);
    const away = turn(true);
    // The clock moves before `away` is awaited, so a navigation that depends on a timer can't
    // block the test.
    await wait(100);
    await away;
    expect(tries).toEqual([10]);
    const back = turn(false);
    await wait(1);
    await back;
    // The return comes at 15 + 100 = 115 seconds, and the overdue retry follows within the same
    // second.
    expect(tries).toEqual([10, 115]);
    await wait(60);
    expect(tries.length).toBeGreaterThan(2);
  });
});
