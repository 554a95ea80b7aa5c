/*
 * Checks what AnalyticsService sends to each of the three services, and in which order. Recorders
 * take the place of the clients and write their calls to the shared list "sent", while a real
 * router and event bus trigger the page views. The service sends only after the promise of the
 * clients resolves, so most tests poll with vi.waitFor instead of reading "sent" at once.
 */
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { environment } from 'environments/environment';
import { EventBusService } from '../event-bus.service';
import { type AnalyticsClients, analyticsClients } from './analytics-clients';
import { AnalyticsService } from './analytics.service';

describe('AnalyticsService', () => {
  const env = environment.awsEnv;
  let sent: unknown[][];

  /** Creates a client that records its calls. */
  function recorder(name: string): object {
    const write = (call: string, args: unknown[]) => void sent.push([`${name}.${call}`, ...args]);
    // The proxy answers to whatever method name is called, so a call such as
    // mixpanel.track('Share') is recorded as ['mixpanel.track', 'Share'] without listing the
    // clients' methods here.
    return new Proxy(
      {},
      {
        get:
          (_, call: string) =>
          (...args: unknown[]) =>
            write(call, args),
      },
    );
  }

  const open = (address: string) => TestBed.inject(Router).navigateByUrl(address);

  // Separate from start(), so that a test can navigate before the service is created.
  function prepare(native: boolean): void {
    const clients = { mixpanel: recorder('mixpanel'), firebase: recorder('firebase'), pixel: recorder('pixel') };
    TestBed.configureTestingModule({
      providers: [
        provideRouter([
          { path: 'guide', children: [] },
          { path: 'chat', children: [{ path: 'convo/:id', children: [] }] },
        ]),
        { provide: analyticsClients, useValue: native ? Promise.resolve(clients as AnalyticsClients) : null },
      ],
    });
  }

  function start(native = true): AnalyticsService {
    prepare(native);
    return TestBed.inject(AnalyticsService);
  }

  beforeEach(() => {
    sent = [];
  });

  afterEach(() => {
    // The environment is one object shared by all tests, and one of them switches production on.
    environment.production = false;
    vi.restoreAllMocks();
  });

  it('sends an event to all three services, in the format of each', async () => {
    start().trackEvent('Share');
    await vi.waitFor(() =>
      expect(sent).toEqual([
        ['mixpanel.track', 'Share', { source: 'APP', env }],
        ['firebase.logEvent', { name: 'Share', params: {} }],
        ['pixel.trackCustom', 'Share', {}],
      ]),
    );
  });

  it('counts a page by its name and by its route pattern, without personal data', async () => {
    start();
    const events = TestBed.inject(EventBusService);
    // The empty name and "e" are skipped, so only EventPage is counted.
    ['', 'e', 'EventPage'].forEach((page) => events.publish('view:enter', page));
    // The id, the matrix parameter, the query and the fragment must all be missing from what is
    // sent: only the route's pattern remains.
    await open('/chat/convo/ann;stackPage=2?lat=-33.92#secret');

    const page = '/chat/convo/:id';
    // The first four calls come from the event bus and the rest from the router. EventPage has no
    // pixel call, because trackFbEvent sends nothing outside production, whereas the router's page
    // views go to the pixel directly.
    await vi.waitFor(() =>
      expect(sent).toEqual([
        ['mixpanel.track', 'EventPage', { env }],
        ['mixpanel.track', 'Page Viewed', { page: 'EventPage', env }],
        ['firebase.setCurrentScreen', { screenName: 'EventPage' }],
        ['firebase.logEvent', { name: 'page_view', params: { page: 'EventPage' } }],
        ['mixpanel.track', page, { env }],
        ['mixpanel.track', 'Page Viewed', { page, env }],
        ['firebase.setCurrentScreen', { screenName: page }],
        ['firebase.logEvent', { name: 'page_view', params: { page } }],
        ['pixel.track', 'PageView'],
        ['pixel.trackCustom', 'Page Views', { page }],
      ]),
    );
  });

  it('counts a page that was opened before the service was created', async () => {
    prepare(true);
    // The navigation has ended before the service subscribes to the router, so the page is counted
    // only because the service looks at router.navigated when it is created.
    await open('/guide?code=secret');
    TestBed.inject(AnalyticsService);
    await vi.waitFor(() => expect(sent).toContainEqual(['mixpanel.track', 'Page Viewed', { page: '/guide', env }]));
  });

  it('sends the pixel’s own events from production builds only', async () => {
    const analytics = start();
    // Production is checked at the time of the call, not when the clients are ready, so this first
    // event is dropped and not sent later.
    analytics.trackFbEvent('Purchase', { value: 1 });
    environment.production = true;
    analytics.trackFbEvent('Purchase', { value: 2 });
    await vi.waitFor(() => expect(sent).toEqual([['pixel.track', 'Purchase', { value: 2 }]]));
  });

  it('identifies the user to the services, but logs only the id', async () => {
    const log = vi.spyOn(console, 'log').mockReturnValue();
    const error = vi.spyOn(console, 'error').mockReturnValue();
    const analytics = start();
    // Without an id, the service logs an error and sends nothing, so the calls for "ann" below are
    // the first in the list.
    analytics.identify({ firstName: 'Nobody' });
    expect(error).toHaveBeenCalledOnce();

    analytics.identify({ id: 'ann', email: 'ann@zelk.example', gender: 'f' });
    await vi.waitFor(() =>
      expect(sent).toContainEqual(['firebase.setUserProperty', { key: 'gender', value: 'Female' }]),
    );
    expect(sent.slice(0, 2)).toEqual([
      ['mixpanel.identify', 'ann', expect.objectContaining({ email: 'ann@zelk.example', gender: 'Female' })],
      ['firebase.setUserId', { userId: 'ann' }],
    ]);
    expect(log.mock.lastCall).toEqual(['IDENTIFY BEING CALLED', 'ann']);
  });

  it('forgetUser removes the user from the services', async () => {
    // No polling is needed: forgetUser queues its calls on the promise of the clients before it
    // awaits the same promise, so they have run when it returns.
    await start().forgetUser();
    expect(sent.slice(0, 2)).toEqual([['mixpanel.reset'], ['firebase.setUserId', { userId: null }]]);
    // An empty user has the name '', which must reach Firebase as null to clear the property.
    expect(sent).toContainEqual(['firebase.setUserProperty', { key: 'name', value: null }]);
    expect(sent).toContainEqual(['firebase.setUserProperty', { key: 'email', value: null }]);
  });

  it('does nothing in a browser', async () => {
    // Without clients, the service doesn't even subscribe to page views.
    const analytics = start(false);
    analytics.trackEvent('Share');
    analytics.identify({ id: 'ann' });
    await open('/guide');
    expect(sent).toEqual([]);
  });
});
