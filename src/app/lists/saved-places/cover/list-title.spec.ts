/*
 * Runs renames through the real title and list services against a small backend that remembers one
 * list. That backend can refuse a title, or save it and lose the response, which the code under
 * test can't tell from a request that never arrived. The alert is a stub that confirms whatever is
 * in the shared input field. Fake timers skip the pauses between attempts, so a test has to
 * advance the clock before it awaits a rename that is retried.
 */
import { TestBed } from '@angular/core/testing';
import { ActivatedRoute } from '@angular/router';
import { AlertController } from '@ionic/angular/alert-controller';
import { GraphqlClient } from 'app/api/graphql-client';
import type { PlaceCollection } from 'app/api/models/place-collection';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { of } from 'rxjs';
import { ShownList } from '../shown-list';
import { ListTitle } from './list-title';

/**
 * The service retries only after network errors, so the two messages lead to different paths: up
 * to three attempts for this one, a single attempt for the other.
 */
const lost = 'Network Error';
const refused = 'Not allowed';

describe('ListTitle', () => {
  const showToast = vi.fn();
  let stored: PlaceCollection;
  let sent: string[];
  let shown: ShownList;
  let title: ListTitle;

  /**
   * Opens a list. The first attempts to save its title fail, each with one of the errors in `troubles`. With the error
   * `lost`, the backend saves the title nevertheless, and only the response is lost.
   */
  function open(troubles: string[] = []): void {
    stored = { id: 'plan', title: 'Friday', userId: 'ann' };
    sent = [];
    const send = async (document: string, { input }: { input?: PlaceCollection }) => {
      // Only mutations carry an input. Both queries get the same answer, from which each picks its
      // own field.
      if (!input) return { data: { getPlaceCollection: stored, userPlaceListByUsername: { items: [] } } };
      sent.push(input.title!);
      // Uses up one error per attempt. With `[lost, lost]`, the third attempt gets undefined and
      // succeeds.
      const trouble = troubles.shift();
      // Stores the title even when the response is lost, and only then throws.
      if (trouble !== refused) stored = { ...stored, ...input };
      if (trouble) throw { errors: [{ message: trouble }] };
      return { data: { updatePlaceCollection: { id: 'plan' } } };
    };
    const route = { snapshot: { params: { id: 'plan' } }, queryParams: of({}) };
    TestBed.configureTestingModule({
      providers: [
        ListTitle,
        ShownList,
        { provide: ActivatedRoute, useValue: route },
        { provide: AlertController, useValue: { create: async () => question } },
        { provide: FeedbackService, useValue: { showToast } },
        { provide: GraphqlClient, useValue: { send } },
      ],
    });
    const store = TestBed.inject(StoreService);
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id: 'ann' });
    // The list has to be in the store before `ShownList` is created below.
    store.setObject('currentList', stored);
    shown = TestBed.inject(ShownList);
    title = TestBed.inject(ListTitle);
  }

  // The prompt looks up its input in the alert, and the stub always returns this one, so setting
  // its value amounts to typing.
  const field = document.createElement('input');
  const question = {
    present: async () => undefined,
    querySelector: () => field,
    onDidDismiss: async () => ({ role: 'confirm' }),
  };
  function rename(to: string): Promise<void> {
    field.value = to;
    return title.openTitleAlert();
  }

  beforeEach(() => {
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockReturnValue();
    showToast.mockReset();
  });
  afterEach(() => vi.useRealTimers());

  it.each([
    { what: 'saves the title', troubles: [], tries: 1, becomes: 'Saturday' },
    { what: 'retries after lost responses', troubles: [lost, lost], tries: 3, becomes: 'Saturday' },
    {
      what: 'gives up after three lost responses',
      troubles: [lost, lost, lost],
      tries: 3,
      becomes: 'Saturday',
      isTold: true,
    },
    { what: 'restores the title if it is refused', troubles: [refused], tries: 1, becomes: 'Friday', isTold: true },
  ])('$what', async ({ troubles, tries, becomes, isTold = false }) => {
    open(troubles);
    // Not awaited yet: the pauses between attempts end only when the clock is advanced, so
    // awaiting here would never finish.
    const renaming = rename('Saturday');
    // Advancing by 0 still lets pending promises run, which is enough for a single attempt. Three
    // attempts need the pauses between them to pass.
    await vi.advanceTimersByTimeAsync(tries === 1 ? 0 : 6000);
    await renaming;
    expect(sent).toEqual(Array(tries).fill('Saturday'));
    expect(showToast).toHaveBeenCalledTimes(isTold ? 1 : 0);
    expect(shown.list()?.title).toBe(becomes);
  });

  it('keeps the latest title even if the response to an earlier one is lost', async () => {
    open([lost]);
    const first = rename('Saturday');
    // Long enough for the first attempt to fail, but short of its retry, so the second rename
    // comes in between.
    await vi.advanceTimersByTimeAsync(100);
    const second = rename('Sunday');
    await vi.advanceTimersByTimeAsync(100);
    expect(shown.list()?.title).toBe('Sunday');
    await vi.advanceTimersByTimeAsync(3000);
    await Promise.all([first, second]);
    // A late retry of `Saturday` would overwrite the newer title in the backend. That is why the
    // last title sent is checked as well as the stored and the shown one.
    expect([sent.at(-1), stored.title, shown.list()?.title]).toEqual(['Sunday', 'Sunday', 'Sunday']);
  });
});
