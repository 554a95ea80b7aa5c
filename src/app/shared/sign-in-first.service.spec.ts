import { TestBed } from '@angular/core/testing';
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
