/*
 * Calls the guards directly and compares their answers: true opens the page, false leaves the user
 * in place, and a text is the page of a redirect. Each row gets a new injector, then its state is
 * stored, and only then does the guard run, since it reads that state during the call. In the
 * first table, whatever a row leaves out describes a guest at "/" who hasn't seen the slides.
 */
import { TestBed } from '@angular/core/testing';
import { type ActivatedRouteSnapshot, Router, type UrlTree } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { preferences } from 'app/core/device/preferences';
import { StoreService } from 'app/core/store/store.service';
import { BlockedUserGuard, FirstStepsGuard, MainGuideGuard, SignedInRedirectGuard } from './guards';

/** Stands for the `UrlTree` of a page. */
const parseUrl = (url: string) => url;
/**
 * A redirect sets the direction before it returns the page, so the guards need this method, but no
 * other of the controller.
 */
const navigation = { provide: NavController, useValue: { setDirection: () => undefined } };

describe('guards', () => {
  it.each([
    { name: 'show the intro slides the first time', Guard: MainGuideGuard, guideShown: '', answer: true },
    {
      name: 'skip the intro slides the second time',
      Guard: MainGuideGuard,
      guideShown: '2026-01-01T00:00:00.000Z',
      answer: 'welcome',
    },
    { name: 'let a guest open a page', Guard: BlockedUserGuard, user: null, answer: true },
    { name: 'let a user open a page', Guard: BlockedUserGuard, user: { blocked: false }, answer: true },
    {
      name: 'lead a blocked user to user-blocked',
      Guard: BlockedUserGuard,
      user: { blocked: true },
      answer: 'user-blocked',
    },
    {
      name: 'let a blocked user open the help',
      Guard: BlockedUserGuard,
      user: { blocked: true },
      path: 'help',
      answer: true,
    },
    {
      name: 'lead a new user to the onboarding',
      Guard: BlockedUserGuard,
      signedIn: true,
      isNew: true,
      answer: 'create-user/notifications',
    },
    {
      name: 'keep a new user at the current step',
      Guard: BlockedUserGuard,
      signedIn: true,
      isNew: true,
      at: '/create-user/ts-and-cs',
      answer: false,
    },
    {
      name: 'don’t lead a guest to the onboarding',
      Guard: BlockedUserGuard,
      signedIn: false,
      isNew: true,
      answer: true,
    },
    { name: 'let a guest open the sign-in pages', Guard: SignedInRedirectGuard, signedIn: false, answer: true },
    {
      name: 'lead a signed-in user to the home tab',
      Guard: SignedInRedirectGuard,
      signedIn: true,
      answer: 'tabs/tabs/discover',
    },
  ])('$name', async (given) => {
    // `url` matters to `BlockedUserGuard`: at "/create-user/ts-and-cs" a new user gets false
    // instead of a redirect. As `parseUrl` returns its argument, `toBe` can compare a redirect
    // with plain text.
    TestBed.configureTestingModule({
      providers: [navigation, { provide: Router, useValue: { url: given.at ?? '/', parseUrl } }],
    });
    // Written for every row, because the preferences don't belong to the injector that is renewed.
    // The guard treats an empty text like a missing one.
    await preferences.set('main-guide-shown', given.guideShown ?? '');
    const store = TestBed.inject(StoreService);
    store.setObject('currentUser', given.user ?? null);
    store.setKey('authenticated', given.signedIn ?? null);
    store.setKey('first-steps', given.isNew ?? null);

    // The path is all that the guards read from a route. It lets a blocked user through to "help",
    // and without it the same user is redirected.
    const route = { routeConfig: { path: given.path } } as ActivatedRouteSnapshot;
    const guard = TestBed.inject<{ canActivate(route: ActivatedRouteSnapshot): Promise<boolean | UrlTree> }>(
      given.Guard,
    );
    expect(await guard.canActivate(route)).toBe(given.answer);
  });

  it.each([
    { step: 'notifications', isNew: true, opens: true },
    { step: 'confirmation', isNew: true, opens: true },
    { step: 'notifications', isNew: false, opens: false },
    { step: 'confirmation', isNew: false, opens: false },
    { step: 'add-card', isNew: false, opens: true },
  ])('FirstStepsGuard opens the step $step: $opens (new user: $isNew)', async ({ step, isNew, opens }) => {
    TestBed.configureTestingModule({ providers: [navigation, { provide: Router, useValue: { parseUrl } }] });
    // Either boolean settles the answer: `??` goes on to the session and the user's record only
    // for null or undefined.
    TestBed.inject(StoreService).setKey('first-steps', isNew);
    const route = { routeConfig: { path: step } } as ActivatedRouteSnapshot;
    const answer = await TestBed.inject(FirstStepsGuard).canActivateChild(route);
    // Gives true for a step that opens, else the page of the redirect: "notifications" with
    // `isNew` false expects the Discover tab, while "add-card" expects true.
    expect(answer).toBe(opens || 'tabs/tabs/discover');
  });
});
