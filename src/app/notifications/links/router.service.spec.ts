import { TestBed } from '@angular/core/testing';
import { NavigationEnd, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService } from '@ngx-translate/core';
import { LoggerService } from 'app/core/logging/logger.service';
import { setModals } from 'app/core/modals';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { UsageService } from 'app/core/utils/usage.service';
import { Subject } from 'rxjs';
import { PageOpenerService } from '../page-opener.service';
import { PushModalsService } from '../push-modals/push-modals.service';
import { RouterService } from './router.service';

const website = 'https://zelk-trovane.example';

describe('RouterService', () => {
  const pages = { open: vi.fn() };
  const feedback = { showToast: vi.fn(), presentYesNoAlert: vi.fn() };
  const links = { openBrowser: vi.fn(), openUrl: vi.fn() };
  const usage = { addCount: vi.fn() };
  const modals = { openRewardGiftModal: vi.fn() };
  const pop = vi.fn();
  const start = { navigated: true, events: new Subject<unknown>(), config: [{ path: 'place' }, { path: 'event' }] };
  let store: StoreService;
  let router: RouterService;

  beforeEach(() => {
    vi.resetAllMocks();
    pop.mockResolvedValue(true);
    start.navigated = true;
    TestBed.configureTestingModule({
      providers: [
        { provide: PageOpenerService, useValue: pages },
        { provide: FeedbackService, useValue: feedback },
        { provide: LinksService, useValue: links },
        { provide: UsageService, useValue: usage },
        { provide: PushModalsService, useValue: modals },
        { provide: NavController, useValue: { pop } },
        { provide: Router, useValue: start },
        { provide: TranslateService, useValue: {} },
        { provide: LoggerService, useValue: { error: (error: unknown) => expect.fail(String(error)) } },
      ],
    });
    store = TestBed.inject(StoreService);
    store.setKey('authenticated', true);
    router = TestBed.inject(RouterService);
  });

  afterEach(() => setModals({}));

  it('opens the page of a scanned event over the scanner and counts the scan', async () => {
    await router.consumeDynamicLink(`${website}/event?id=jazz`, true);
    expect(pages.open.mock.calls).toEqual([[['event', 'jazz', 'DEFAULT'], {}, 'scanned code']]);
    expect(usage.addCount).toHaveBeenCalledWith('jazz', 'jazz', 'EVENT', 'scan', 'event', 1);
    expect(pop).not.toHaveBeenCalled();
  });

  it.each([
    { opened: true, answer: 'yes' },
    { opened: false, answer: 'no' },
  ])('closes the scanner at a foreign code and asks whether to open it: $answer', async ({ opened }) => {
    feedback.presentYesNoAlert.mockImplementation(async () => {
      expect(pop).toHaveBeenCalled();
      return opened;
    });
    await router.consumeDynamicLink('https://elsewhere.example/menu', true);
    expect(links.openBrowser.mock.calls).toEqual(opened ? [['https://elsewhere.example/menu']] : []);
    expect(pages.open).not.toHaveBeenCalled();
  });

  it.each(['https://share.zelk-trovane.example/Ab3dE', `${website}/blog/`])(
    'shows %s, which no screen is for, in the browser',
    async (address) => {
      await router.consumeDynamicLink(address);
      expect(links.openUrl.mock.calls).toEqual([[address]]);
    },
  );

  it('tells when a scanned code of ours leads nowhere', async () => {
    await router.consumeDynamicLink(`${website}/`, true);
    expect(feedback.showToast.mock.calls).toEqual([["We couldn't find anything to go with this QR code!"]]);
  });

  it.each([
    { where: 'the list', list: true },
    { where: 'the saved copy', list: false },
  ])('leads to the user’s own page of an event that $where holds', async ({ list }) => {
    setModals({ 'event-invite-modal': () => Promise.reject(new Error('not opened here')) });
    const events = { items: [{ id: 'ann#jazz', eventId: 'jazz' }], nextToken: null };
    if (list) store.setList('userEvents', events);
    else store.setStoreData('userEvents', events);
    await router.consumeDynamicLink('com.app.zelk://event?id=jazz');
    await router.consumeDynamicLink('com.app.zelk://event?id=folk');
    expect(pages.open.mock.calls.map(([path]) => path as string[])).toEqual([
      ['my-event', 'ann#jazz'],
      ['event', 'folk', 'DEFAULT'],
    ]);
  });

  it('waits for the start page, and for the record where it is needed', async () => {
    start.navigated = false;
    const place = router.consumeDynamicLink('com.app.zelk://place?id=bar');
    const gift = router.consumeDynamicLink('com.app.zelk://gift?id=cake');
    await Promise.resolve();
    expect(pages.open).not.toHaveBeenCalled();

    start.events.next(new NavigationEnd(1, '/', '/tabs'));
    await place;
    expect(pages.open).toHaveBeenCalledWith(['place', 'bar'], {}, 'link');
    expect(modals.openRewardGiftModal).not.toHaveBeenCalled();

    store.setObject('currentUser', { id: 'ann' });
    await gift;
    expect(modals.openRewardGiftModal).toHaveBeenCalledWith({ id: 'cake' });
    expect(store.getObject('counterStore')).toEqual({ offers: { count: 1 }, profile: { count: 1 } });
  });
});
