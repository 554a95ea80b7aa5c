import { TestBed } from '@angular/core/testing';
import { type ActivatedRouteSnapshot, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { preferences } from 'app/core/device/preferences';
import { StoreService } from 'app/core/store/store.service';
import { BlockedUserGuard, FirstStepsGuard, MainGuideGuard, SignedInRedirectGuard } from './guards';

describe('guards', () => {
  it.each([
    { name: 'show the intro slides the first time', Guard: MainGuideGuard, guideShown: '', leadsTo: null },
    {
      name: 'skip the intro slides the second time',
      Guard: MainGuideGuard,
      guideShown: '2026-01-01T00:00:00.000Z',
      leadsTo: 'welcome',
    },
    { name: 'let a guest open a page', Guard: BlockedUserGuard, user: null, leadsTo: null },
    { name: 'let a user open a page', Guard: BlockedUserGuard, user: { blocked: false }, leadsTo: null },
    {
      name: 'lead a blocked user to user-blocked',
      Guard: BlockedUserGuard,
      user: { blocked: true },
      leadsTo: 'user-blocked',
    },
    {
      name: 'let a blocked user open the help',
      Guard: BlockedUserGuard,
      user: { blocked: true },
      path: 'help',
      leadsTo: null,
    },
    {
      name: 'lead a new user to the onboarding',
      Guard: BlockedUserGuard,
      signedIn: true,
      isNew: true,
      leadsTo: 'create-user/notifications',
    },
    {
      name: 'keep a new user at the current step',
      Guard: BlockedUserGuard,
      signedIn: true,
      isNew: true,
      at: '/create-user/ts-and-cs',
      leadsTo: '',
    },
    {
      name: 'don’t lead a guest to the onboarding',
      Guard: BlockedUserGuard,
      signedIn: false,
      isNew: true,
      leadsTo: null,
    },
    { name: 'let a guest open the sign-in pages', Guard: SignedInRedirectGuard, signedIn: false, leadsTo: null },
    {
      name: 'lead a signed-in user to the home tab',
      Guard: SignedInRedirectGuard,
      signedIn: true,
      leadsTo: 'tabs/tabs/discover',
    },
  ])('$name', async (given) => {
    const navigateRoot = vi.fn();
    TestBed.configureTestingModule({
      providers: [
        { provide: NavController, useValue: { navigateRoot } },
        { provide: Router, useValue: { url: given.at ?? '/' } },
      ],
    });
    await preferences.set('main-guide-shown', given.guideShown ?? '');
    const store = TestBed.inject(StoreService);
    store.setObject('currentUser', given.user ?? null);
    store.setKey('authenticated', given.signedIn ?? null);
    store.setKey('first-steps', given.isNew ?? null);

    const route = { routeConfig: { path: given.path } } as ActivatedRouteSnapshot;
    const guard = TestBed.inject<{ canActivate(route: ActivatedRouteSnapshot): Promise<boolean> }>(given.Guard);
    expect(await guard.canActivate(route)).toBe(given.leadsTo === null);
    expect(navigateRoot.mock.calls.map(([route]) => route)).toEqual(given.leadsTo ? [given.leadsTo] : []);
  });

  it.each([
    { step: 'notifications', isNew: true, opens: true },
    { step: 'confirmation', isNew: true, opens: true },
    { step: 'notifications', isNew: false, opens: false },
    { step: 'confirmation', isNew: false, opens: false },
    { step: 'add-card', isNew: false, opens: true },
  ])('FirstStepsGuard opens the step $step: $opens (new user: $isNew)', async ({ step, isNew, opens }) => {
    const navigateRoot = vi.fn();
    TestBed.configureTestingModule({ providers: [{ provide: NavController, useValue: { navigateRoot } }] });
    TestBed.inject(StoreService).setKey('first-steps', isNew);
    const route = { routeConfig: { path: step } } as ActivatedRouteSnapshot;
    expect(await TestBed.inject(FirstStepsGuard).canActivateChild(route)).toBe(opens);
    expect(navigateRoot).toHaveBeenCalledTimes(opens ? 0 : 1);
  });
});
