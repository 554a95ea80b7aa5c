import { Component, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { ErrorType } from 'app/api/error-type';
import { launchAddress } from 'app/core/device/app';
import { addIcons } from 'ionicons';
import { NextPageComponent } from './next-page.component';

describe('a page of a list that has failed', () => {
  const failure = signal<ErrorType | null>(null);
  /** When it was asked for, in seconds. */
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

    /** Without a connection the next failure is there before the page is drawn again. */
    protected ask(): void {
      tries.push(Math.round((Date.now() - start) / 1000));
    }
  }

  /** What tells of a return has to be loaded. */
  beforeAll(() => launchAddress());

  const wait = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

  beforeEach(async () => {
    // Nothing serves icons here.
    addIcons({ wifi: 'data:image/svg+xml;utf8,<svg></svg>' });
    TestBed.configureTestingModule({
      providers: [provideRouter(['news', 'chat'].map((path) => ({ path, children: [] })))],
    });
    router = TestBed.inject(Router);
    await router.navigateByUrl('/news');
    vi.useFakeTimers();
    [start, tries] = [Date.now(), []];
    fixture = TestBed.createComponent(ListPage);
    failure.set(ErrorType.ERROR);
    fixture.detectChanges();
  });
  afterEach(() => vi.useRealTimers());

  it('is asked for ever more rarely until it comes', async () => {
    await wait(200);
    expect(tries).toEqual([10, 30, 70, 150]);
    failure.set(null);
    fixture.detectChanges();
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
  ])('waits while the user looks at another %s, and is asked for when they are back', async (_, turn) => {
    await wait(15);
    const away = turn(true);
    await wait(100);
    await away;
    expect(tries).toEqual([10]);
    const back = turn(false);
    await wait(1);
    await back;
    expect(tries).toEqual([10, 115]);
    await wait(60);
    expect(tries.length).toBeGreaterThan(2);
  });
});
