/*
 * Checks what `MyThings` shows for each state of a list, and when it asks for more. A small host
 * page supplies the list and the content, `show` sets a state and returns the visible texts as one
 * line, and the tests compare that line. The session is replaced by a single signal; the store is
 * the real one.
 */
import { Component, signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { ErrorType } from 'app/api/error-type';
import type { PagedList } from 'app/api/models/paged-list';
import { StoreService } from 'app/core/store/store.service';
import { SharedModule } from 'app/shared/shared.module';
import { MyThings } from './my-things.component';
import { SessionService } from './session.service';

/**
 * "Find some" has no `fill` and "Learn more" has one, which decides which button guests see
 * replaced.
 */
@Component({
  imports: [SharedModule, MyThings],
  template: `
    <my-things [list]="list()" (needed)="needed()">
      <ng-template>
        <p>{{ list()?.items }}</p>
      </ng-template>
      <p>Nothing yet</p>
      <ion-button>Find some</ion-button>
      <ion-button fill="clear">Learn more</ion-button>
    </my-things>
  `,
})
class Page {
  readonly list = signal<PagedList<string> | null>(null);
  /**
   * Belongs to the instance, so its count starts at zero in each test.
   */
  readonly needed = vi.fn();
}

/**
 * Two elements, the message and the button, as `show` joins them.
 */
const failed = 'Oooops! Something went wrong. | Try Again';
/**
 * A complete page unless `more` says otherwise, since a null `nextToken` means that nothing
 * follows.
 */
const page = (items: string[], more: Partial<PagedList<string>> = {}) => ({ items, nextToken: null, ...more });

describe('MyThings', () => {
  const isRecordUnread = signal(false);
  let fixture: ComponentFixture<Page>;

  // Waits until Angular has drawn the new state; reading the texts earlier would return the
  // previous one.
  async function show(list: PagedList<string> | null, isSignedIn = true): Promise<string> {
    TestBed.inject(StoreService).setKey('authenticated', isSignedIn);
    fixture.componentInstance.list.set(list);
    await fixture.whenStable();
    const texts = (fixture.nativeElement as HTMLElement).querySelectorAll(
      'p, ion-button, next-page > :not(.centered-look)',
    );
    return Array.from(texts, ({ textContent }) => textContent.trim()).join(' | ');
  }

  beforeEach(() => {
    // The signal outlives each test, and the last one sets it to true.
    isRecordUnread.set(false);
    TestBed.configureTestingModule({
      providers: [{ provide: SessionService, useValue: { isRecordUnread } }],
    });
    fixture = TestBed.createComponent(Page);
  });

  // An empty page with a `nextToken` isn't an empty list, since rows may still follow. After a
  // failed reload the old rows stay above the message.
  it.each<[string, PagedList<string> | null, string]>([
    ['is still loading', null, ''],
    ['is empty', page([]), 'Nothing yet | Find some | Learn more'],
    ['is complete', page(['Jazz']), 'Jazz'],
    ['has a next page', page(['Jazz'], { nextToken: 'two' }), 'Jazz | Loading more...'],
    ['has no rows on its first page', page([], { nextToken: 'two' }), 'Loading more...'],
    ['has failed to load', page([], { error: ErrorType.ERROR }), failed],
    ['has failed to reload', page(['Jazz'], { outOfDate: ErrorType.ERROR }), `Jazz | ${failed}`],
    ['is empty and has failed to reload', page([], { outOfDate: ErrorType.ERROR }), failed],
  ])('shows a list that %s', async (_, list, shown) => {
    expect(await show(list)).toBe(shown);
  });

  it.each<[string, PagedList<string> | null]>([
    ['a list', null],
    ['the next page', page(['Jazz'])],
  ])('waits longer before each automatic retry of %s', async (_, rest) => {
    // The other timers stay real, because Angular needs them to draw, and `show` waits for that.
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] });
    const { needed } = fixture.componentInstance;
    // Each round shows the list without its error and then fails it again. One second before the
    // pause ends there is no new call; at 10, 20 and 40 seconds the total becomes 1, 2 and 3.
    for (const [tries, pause] of [10, 20, 40].entries()) {
      await show(rest);
      await show(page(rest?.items ?? [], { error: ErrorType.ERROR }));
      vi.advanceTimersByTime((pause - 1) * 1000);
      expect(needed).toHaveBeenCalledTimes(tries);
      vi.advanceTimersByTime(1000);
      expect(needed).toHaveBeenCalledTimes(tries + 1);
    }
    vi.useRealTimers();
  });

  // Being signed out outweighs the items, which appear again after signing in with the same list.
  it('invites a guest to sign in, even if the list still has items', async () => {
    expect(await show(page(['Jazz']), false)).toBe('Nothing yet | Sign up / Login | Learn more');
    expect(await show(page(['Jazz']))).toBe('Jazz');
  });

  // Without the user's record the list stays null, which alone would look like endless loading.
  it('shows a failure if the user’s record couldn’t be loaded', async () => {
    isRecordUnread.set(true);
    expect(await show(null)).toBe(
      "Our service can't be reached right now. It isn't your fault: please try again in a little while. | Try Again",
    );
  });
});
