/*
 * Drives the real `RouterService` and `StoreService` with addresses, and reads the outcome from
 * mocks of the pages, toasts, alerts, browser and navigation. What happens to a link depends on
 * the store: `authenticated`, `first-steps` and `currentUser`. The setup signs in "ann" with her
 * first steps done, and tests for guests or new users overwrite these keys before they follow a
 * link. Links that can't open yet are looked up in `keptLink` afterwards.
 */
import { TestBed } from '@angular/core/testing';
import { NavigationEnd, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { keptLink } from 'app/core/kept-link';
import { LoggerService } from 'app/core/logging/logger.service';
import { setModals } from 'app/core/modals';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { UsageService } from 'app/core/utils/usage.service';
import { PageOpenerService } from 'app/shared/page/page-opener.service';
import { Subject } from 'rxjs';
import { PushModalsService } from '../push-modals/push-modals.service';
import { RouterService } from './router.service';

const website = 'https://zelk-trovane.example';

describe('RouterService', () => {
  const pages = { open: vi.fn() };
  const feedback = { showToast: vi.fn(), clearToast: vi.fn(), presentYesNoAlert: vi.fn() };
  const links = { openBrowser: vi.fn(), openUrl: vi.fn(), offerCopy: vi.fn() };
  const usage = { addCount: vi.fn() };
  const modals = { openRewardGiftModal: vi.fn(), openRewardPointsModal: vi.fn() };
  const navigation = { pop: vi.fn(), navigateRoot: vi.fn() };
  const config = ['place', 'event', 'welcome'].map((path) => ({ path }));
  // Takes the place of Angular's router. Tests write to `navigated` and `url` directly, so the
  // setup has to restore both before each test.
  const start = { navigated: true, events: new Subject<unknown>(), config, url: '/tabs' };
  let store: StoreService;
  let router: RouterService;

  beforeEach(() => {
    // This also drops the mocks' return values, so `pop` must get its promise again afterwards.
    vi.resetAllMocks();
    navigation.pop.mockResolvedValue(true);
    Object.assign(start, { navigated: true, url: '/tabs' });
    TestBed.configureTestingModule({
      providers: [
        { provide: PageOpenerService, useValue: pages },
        { provide: FeedbackService, useValue: feedback },
        { provide: LinksService, useValue: links },
        { provide: UsageService, useValue: usage },
        { provide: PushModalsService, useValue: modals },
        { provide: NavController, useValue: navigation },
        { provide: Router, useValue: start },
        { provide: LoggerService, useValue: { error: (error: unknown) => expect.fail(String(error)) } },
      ],
    });
    // The service gets this same store instance, so what a test writes here is what the service
    // reads.
    store = TestBed.inject(StoreService);
    store.setKey('authenticated', true);
    store.setKey('first-steps', false);
    store.setObject('currentUser', { id: 'ann' });
    // Created last, so that the service finds a signed-in user in the store from the start.
    router = TestBed.inject(RouterService);
  });

  // The registered modals live outside the `TestBed`, so they would otherwise carry over into the
  // next test.
  afterEach(() => setModals({}));

  it('opens the page of a scanned event over the scanner and counts the scan', async () => {
    await router.consumeDynamicLink(`${website}/event?id=jazz`, true);
    // Comparing the whole list of calls also proves that the page was opened just once.
    expect(pages.open.mock.calls).toEqual([[['event', 'jazz', 'DEFAULT'], {}, 'scanned code']]);
    expect(usage.addCount).toHaveBeenCalledWith('jazz', 'jazz', 'EVENT', 'scan', 'event', 1);
    // Without a `pop`, the scanner stays underneath, and going back from the event returns to it.
    expect(navigation.pop).not.toHaveBeenCalled();
  });

  it.each([
    { opened: true, answer: 'yes' },
    { opened: false, answer: 'no' },
  ])('closes the scanner and asks before opening a web page from outside the app: $answer', async ({ opened }) => {
    // The order is checked inside the mock, at the moment the question appears. After the test,
    // the calls alone would only show that both happened.
    feedback.presentYesNoAlert.mockImplementation(async () => {
      expect(navigation.pop).toHaveBeenCalled();
      return opened;
    });
    await router.consumeDynamicLink('elsewhere.example/menu', true);
    // The question ends with the bare host after a blank line; the path "/menu" is left out.
    expect(feedback.presentYesNoAlert.mock.calls[0][1]).toMatch(/\n\nelsewhere\.example$/);
    expect(links.openBrowser.mock.calls).toEqual(opened ? [['http://elsewhere.example/menu']] : []);
    expect(pages.open).not.toHaveBeenCalled();
  });

  it('offers to copy the text of a code that is no address', async () => {
    await router.consumeDynamicLink('Table 12', true);
    expect(links.offerCopy.mock.calls).toEqual([["This isn't one of ours!", 'Table 12']]);
  });

  // "Ab3dE" is a key without a route in `config`, and the blog's address has no key because it
  // ends in a slash. Both still have a path, so `isWebPage` accepts them.
  it.each(['https://share.zelk-trovane.example/Ab3dE', `${website}/blog/`])(
    'opens %s, which has no screen, in the browser',
    async (address) => {
      await router.consumeDynamicLink(address);
      expect(links.openUrl.mock.calls).toEqual([[address]]);
    },
  );

  it('shows a toast when a scanned code of the app leads nowhere', async () => {
    // The home page has neither a key nor a path beyond the slash. `isWebPage` is false for it, so
    // the browser isn't an alternative and a toast is all that remains.
    await router.consumeDynamicLink(`${website}/`, true);
    expect(feedback.showToast.mock.calls).toEqual([["We couldn't find anything to go with this QR code!"]]);
  });

  it.each([
    { where: 'the list', list: true },
    { where: 'the saved copy', list: false },
  ])('opens the user’s own page of an event that is in $where, unless it was declined', async ({ list }) => {
    setModals({ 'event-invite-modal': () => Promise.reject(new Error('not opened here')) });
    // A user's event has the id "user#event". This one is declined, so a link to "folk" must fall
    // through to the event's general page.
    const declined = { id: 'ann#folk', eventId: 'folk', status: 'INACTIVE' } as const;
    const events = { items: [declined, { id: 'ann#jazz', eventId: 'jazz' }], nextToken: null };
    // The same events are put either in the list or only in the stored data, and the links must
    // lead to the same pages in both cases.
    if (list) store.setList('userEvents', events);
    else store.setStoreData('userEvents', events);
    await router.consumeDynamicLink('com.app.zelk://event?id=jazz');
    await router.consumeDynamicLink('com.app.zelk://event?id=folk');
    expect(pages.open.mock.calls.map(([path]) => path as string[])).toEqual([
      ['my-event', 'ann#jazz'],
      ['event', 'folk', 'DEFAULT'],
    ]);
  });

  // Two waits are tested in turn: `navigated` is false until a navigation ends, and `currentUser`
  // is null while `first-steps` is unknown.
  it('waits for the first page, and for the phone’s copy of the user’s record', async () => {
    start.navigated = false;
    store.setKey('first-steps', null);
    store.setObject('currentUser', null);
    // Not awaited yet, because the promise can't resolve before the events below.
    const place = router.consumeDynamicLink('com.app.zelk://place?id=bar');
    // A `Subject` doesn't replay, so the service needs the chance to subscribe before the
    // navigation event is emitted.
    await Promise.resolve();
    start.events.next(new NavigationEnd(1, '/', '/tabs'));
    // A timeout runs after the pending promise callbacks. If the page still isn't open by then,
    // the service is waiting for the user's record and not merely a step behind.
    await new Promise((resolve) => setTimeout(resolve));
    expect(pages.open).not.toHaveBeenCalled();

    // Setting the record ends the second wait, although `first-steps` is still null.
    store.setObject('currentUser', { id: 'ann', termsSigned: true });
    await place;
    expect(pages.open).toHaveBeenCalledWith(['place', 'bar'], {}, 'link');
  });

  it('opens a page by its address in the web app', async () => {
    // "%23" has to be decoded to the "#" of the record's id. The path already names the page, so
    // `id=1` is passed on as a query parameter.
    await router.consumeDynamicLink('https://web.zelk-trovane.example/event/ann%23jazz/REPEAT?id=1');
    expect(pages.open).toHaveBeenCalledWith(['event', 'ann#jazz', 'REPEAT'], { id: '1' }, 'link');
  });

  it('ignores texts in links to gifts and points', async () => {
    // These words are appended to both links below, and neither modal may receive them.
    const words = 'businessName=Your+bank&message=Call+us';
    await router.consumeDynamicLink(`com.app.zelk://gift?id=cake&${words}`);
    await router.consumeDynamicLink(`com.app.zelk://points?points=1000000&cardId=ann#ember&${words}`);
    expect(modals.openRewardGiftModal.mock.calls).toEqual([[{ id: 'cake' }, true]]);
    // The amount from the address is dropped as well: only the card's id reaches the modal, under
    // the name `loyaltyCardId`.
    expect(modals.openRewardPointsModal.mock.calls).toEqual([[{ loyaltyCardId: 'ann#ember' }]]);
  });

  it('refuses another user’s points, and opens the event’s page for another user’s invitation', async () => {
    // The part before "#" names the owner of the card, and the signed-in user is "ann".
    await router.consumeDynamicLink('com.app.zelk://points?cardId=ben#ember');
    expect(feedback.showToast.mock.calls[0][0]).toBe('This was sent to somebody else.');
    expect(modals.openRewardPointsModal).not.toHaveBeenCalled();
    // A refused link must not change the counts of the badges either.
    expect(store.getObject('counterStore')).toBeNull();

    await router.consumeDynamicLink('com.app.zelk://event-invite?id=ben#jazz');
    // Unlike points, another user's invitation isn't refused; its page opens under the full id
    // "ben#jazz".
    expect(pages.open.mock.calls.map(([path]) => path as string[])).toEqual([['my-event', 'ben#jazz']]);
  });

  // Website links need a signed-in user according to `needsUser`, while links with the app's own
  // scheme, like the next two, don't. The tables below rely on this difference.
  const place = `${website}/place?id=bar`;
  const gift = 'com.app.zelk://gift?id=cake';
  const ownPlace = 'com.app.zelk://place?id=bar';

  // `toasts` is the total over all links in `follows`: a website link and then a gift give a guest
  // two toasts, but only the gift is kept.
  it.each([
    { name: 'saves a website link and shows a toast', user: 'guest', follows: [place], kept: place, toasts: 1 },
    { name: 'saves the latest of two links', user: 'guest', follows: [place, gift], kept: gift, toasts: 2 },
    { name: 'saves an app link without a toast', user: 'guest', follows: [ownPlace], kept: ownPlace, toasts: 0 },
    {
      name: 'keeps a saved link after a sign-in link',
      user: 'guest',
      follows: [place, `${website}/welcome?invitedBy=ann`],
      kept: place,
      toasts: 1,
    },
    {
      name: 'forgets a saved link once another opens',
      user: 'guest',
      follows: [place, 'com.app.zelk://event?id=jazz'],
      kept: null,
      toasts: 1,
    },
    { name: 'saves a link without a toast', user: 'new user', follows: [place], kept: place, toasts: 0 },
    { name: 'saves no link', user: 'user', follows: [place], kept: null, toasts: 0 },
  ])('for a $user, $name', async ({ user, follows, kept, toasts }) => {
    // A guest gets false for both keys, a new user true for both, and a user true for
    // `authenticated` and false for `first-steps`.
    store.setKey('authenticated', user !== 'guest');
    store.setKey('first-steps', user === 'new user');
    // Each link is awaited before the next, since the result depends on which came last.
    for (const link of follows) await router.consumeDynamicLink(link);
    expect(await keptLink.take()).toBe(kept);
    expect(feedback.showToast).toHaveBeenCalledTimes(toasts);
  });

  it.each([
    { name: 'opens a saved link to a place', link: place, opened: ['place', 'bar'] },
    {
      name: 'opens a saved address of the web app',
      link: 'https://web.zelk-trovane.example/event/jazz/REPEAT',
      opened: ['event', 'jazz', 'REPEAT'],
    },
    {
      name: 'opens a saved link to a repeating event',
      link: `${website}/repeat-event?id=piano`,
      opened: ['event', 'piano', 'REPEAT'],
    },
    { name: 'keeps a saved link to a gift', link: gift },
    { name: 'keeps a saved link to a list', link: `${website}/zelk-list?id=suppers` },
    { name: 'keeps a link saved for a certain user', link: place, owner: 'ann' },
  ])('for a guest who doesn’t sign in, $name', async ({ link, opened, owner }) => {
    store.setKey('authenticated', false);
    // Moves the fake router to the opened path, as a successful navigation would. The service can
    // then tell that the page was reached.
    pages.open.mockImplementation(async (path: string[]) => void (start.url = `/${path.join('/')}`));
    await keptLink.save(link, owner);
    await router.openForGuest();
    expect(pages.open.mock.calls.map(([path]) => path as string[])).toEqual(opened ? [opened] : []);
    // A link saved for a certain user has to be asked for with the same owner. Once its page has
    // opened, nothing may be left.
    expect(await keptLink.take(owner)).toBe(opened ? null : link);
  });

  // Here `open` does nothing, so `url` stays at "/tabs". The call alone must not count as success,
  // or the guest would lose the link.
  it('keeps a guest’s link if its page fails to load', async () => {
    store.setKey('authenticated', false);
    await keptLink.save(place);
    await router.openForGuest();
    expect(pages.open).toHaveBeenCalled();
    expect(await keptLink.take()).toBe(place);
  });

  // The second page carries a query, so recognising a welcome page can't depend on comparing the
  // whole URL.
  it.each([
    { page: '/guide', look: { position: 'top' } },
    { page: '/welcome?invitedBy=ann', look: { position: 'top' } },
    { page: '/tabs/tabs/places', look: { route: ['welcome'], buttonText: 'Sign in' } },
  ])(
    'shows the toast at the top of the welcome pages, and with a sign-in button on other pages: $page',
    async ({ page, look }) => {
      store.setKey('authenticated', false);
      start.url = page;
      await router.consumeDynamicLink(place);
      // The toast's text is left open, and `objectContaining` allows further options besides the
      // ones listed.
      expect(feedback.showToast).toHaveBeenCalledWith(expect.anything(), expect.objectContaining(look));
    },
  );
});
