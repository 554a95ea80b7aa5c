/*
 * Tests how the sign-in flow ends for a guest, with a fake sheet in place of the real modal. The
 * tests play the other parts themselves: they set the store keys that signing in and the
 * onboarding would set, change the browser's address, and close the sheet. The first group checks
 * the answer of `ask`, the second what remains in `keptLink` afterwards.
 */
import { TestBed } from '@angular/core/testing';
import { keptLink } from 'app/core/kept-link';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SignInFirstService } from './sign-in-first.service';

describe('SignInFirstService.ask', () => {
  const page = location.pathname;
  let store: StoreService;
  let goesOn: Promise<boolean>;

  beforeEach(async () => {
    const providers = [{ provide: FeedbackService, useValue: { openModal: async () => true } }];
    TestBed.configureTestingModule({ providers });
    store = TestBed.inject(StoreService);
    goesOn = TestBed.inject(SignInFirstService).ask();
    // By now `ask` has noted the current path. The timer lets its queued promise steps run, so
    // that it is waiting for `first-steps` when a test begins.
    await new Promise((done) => setTimeout(done));
  });

  // `replaceState` changes the address for later tests too, and `ask` compares paths.
  afterEach(() => history.replaceState(null, '', page));

  it('resolves to true as soon as the record of the user has loaded', async () => {
    store.setKey('first-steps', false);
    expect(await goesOn).toBe(true);
  });

  it('resolves to true after the onboarding, whichever page it ends on', async () => {
    // True marks a new user. That branch waits for the key to become false and doesn't compare
    // paths.
    store.setKey('first-steps', true);
    history.replaceState(null, '', '/tabs/tabs/discover');
    store.setKey('first-steps', false);
    expect(await goesOn).toBe(true);
  });

  it('resolves to false if the user has gone to another page', async () => {
    history.replaceState(null, '', '/tabs/tabs/discover');
    store.setKey('first-steps', false);
    expect(await goesOn).toBe(false);
  });

  it('resolves to false for a blocked user', async () => {
    store.setObject('currentUser', { id: 'ben', blocked: true });
    store.setKey('first-steps', false);
    expect(await goesOn).toBe(false);
  });
});

describe('the return address saved by the sign-in sheet', () => {
  const wayBack = '/place/bar?type=booking';
  const link = 'com.app.zelk://chat';
  const settle = () => new Promise((done) => setTimeout(done));
  let store: StoreService;
  let closeSheet: () => void;

  async function openSheet(): Promise<void> {
    const closed = new Promise<void>((close) => (closeSheet = close));
    const providers = [{ provide: FeedbackService, useValue: { openModal: () => closed } }];
    TestBed.configureTestingModule({ providers });
    store = TestBed.inject(StoreService);
    TestBed.inject(SignInFirstService).check(undefined, wayBack);
    // The fake sheet saves nothing, so the address is saved here.
    await keptLink.saveWayBack({ wayBack });
  }

  it('is deleted once the user has signed in, before the sheet closes and the app opens a saved link', async () => {
    await openSheet();
    // `closeSheet` isn't called in this test, so the deletion can't depend on the sheet closing.
    store.setKey('authenticated', true);
    await settle();
    expect(await keptLink.take()).toBeNull();
  });

  it.each([
    { what: 'is deleted', kept: undefined },
    { what: 'leaves another saved link alone', kept: link },
  ])('$what when a guest closes the sheet', async ({ kept }) => {
    if (kept) await keptLink.save(kept);
    await openSheet();
    closeSheet();
    await settle();
    expect(await keptLink.take()).toBe(kept ?? null);
  });

  it('stays saved for a new user until after the onboarding', async () => {
    await openSheet();
    store.setKey('authenticated', true);
    store.setKey('first-steps', true);
    // The sheet closes without a result, but `first-steps` is true, so the flow continues and
    // saves the address again after having deleted it.
    closeSheet();
    await settle();
    expect(await keptLink.take()).toContain(wayBack);
  });
});
