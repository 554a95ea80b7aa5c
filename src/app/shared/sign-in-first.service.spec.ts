import { TestBed } from '@angular/core/testing';
import { keptLink } from 'app/core/kept-link';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SignInFirstService } from './sign-in-first.service';

describe('a guest who signs in', () => {
  const page = location.pathname;
  let store: StoreService;
  let goesOn: Promise<boolean>;

  beforeEach(async () => {
    const providers = [{ provide: FeedbackService, useValue: { openModal: async () => true } }];
    TestBed.configureTestingModule({ providers });
    store = TestBed.inject(StoreService);
    goesOn = TestBed.inject(SignInFirstService).ask();
    await new Promise((done) => setTimeout(done));
  });

  afterEach(() => history.replaceState(null, '', page));

  it('goes on as soon as the record is there', async () => {
    store.setKey('first-steps', false);
    expect(await goesOn).toBe(true);
  });

  it('goes on after the first steps, wherever they end', async () => {
    store.setKey('first-steps', true);
    history.replaceState(null, '', '/tabs/tabs/discover');
    store.setKey('first-steps', false);
    expect(await goesOn).toBe(true);
  });

  it('is left alone on another page', async () => {
    history.replaceState(null, '', '/tabs/tabs/discover');
    store.setKey('first-steps', false);
    expect(await goesOn).toBe(false);
  });

  it('goes nowhere when blocked', async () => {
    store.setObject('currentUser', { id: 'ben', blocked: true });
    store.setKey('first-steps', false);
    expect(await goesOn).toBe(false);
  });
});

describe('the way back that the sheet keeps', () => {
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
    await keptLink.saveWayBack({ wayBack });
  }

  it('is gone once the user is in, before the sheet closes and the app looks for what waits', async () => {
    await openSheet();
    store.setKey('authenticated', true);
    await settle();
    expect(await keptLink.take()).toBeNull();
  });

  it.each([
    { what: 'is gone', kept: undefined },
    { what: 'lets a link wait', kept: link },
  ])('$what when a guest closes the sheet', async ({ kept }) => {
    if (kept) await keptLink.save(kept);
    await openSheet();
    closeSheet();
    await settle();
    expect(await keptLink.take()).toBe(kept ?? null);
  });

  it('waits for a new user until after the first steps', async () => {
    await openSheet();
    store.setKey('authenticated', true);
    store.setKey('first-steps', true);
    closeSheet();
    await settle();
    expect(await keptLink.take()).toContain(wayBack);
  });
});
