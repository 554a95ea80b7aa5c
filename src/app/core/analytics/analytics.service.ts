import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import type { User } from 'app/api/models/user';
import { environment } from 'environments/environment';
import { filter, map, startWith } from 'rxjs';
import { EventBusService } from '../event-bus.service';
import { type AnalyticsClients, analyticsClients } from './analytics-clients';
import { pagePattern } from './page-pattern';
import { userProperties } from './user-properties';

const env = environment.awsEnv;

/** Sends the user's actions to the analytics services. In a browser, nothing is sent. */
@Injectable({ providedIn: 'root' })
export class AnalyticsService {
  private readonly clients = inject(analyticsClients);
  private readonly events = inject(EventBusService);
  private readonly router = inject(Router);

  constructor() {
    if (this.clients) this.countPageViews();
  }

  trackEvent(name: string, properties: Record<string, unknown> = {}): void {
    this.send(({ mixpanel, firebase, pixel }) => [
      mixpanel.track(name, { ...properties, source: 'APP', env }),
      // Firebase drops events with a space in their name.
      firebase.logEvent({ name: name.replaceAll(' ', '_'), params: properties }),
      pixel.trackCustom(name, properties),
    ]);
  }

  /** Starts a timer for an event. The next event with this name also reports the time since this call. */
  trackTiming(name: string, _type: string): void {
    this.send(({ mixpanel }) => [mixpanel.startTimer(name)]);
  }

  identify(user: User): void {
    if (!this.clients) return;
    const { id } = user;
    console.log('IDENTIFY BEING CALLED', id);
    if (!id) {
      console.error('No user ID being passed to the analytics engine');
      return;
    }
    const properties = userProperties(user);
    this.send(({ mixpanel, firebase }) => [
      mixpanel.identify(id, properties),
      ...identifyUser(firebase, id, properties),
    ]);
  }

  /**
   * Makes the analytics services forget the user at sign-out. Otherwise they would count the next user of this phone as
   * the same person.
   */
  async forgetUser(): Promise<void> {
    this.send(({ mixpanel, firebase }) => [mixpanel.reset(), ...identifyUser(firebase, null, userProperties({}))]);
    // The clients may still be loading. Wait for them, since the caller reloads the app next.
    await this.clients;
  }

  /** Sends a standard event, such as "PageView", to Facebook's tracking script ("pixel"), in production builds only. */
  trackFbEvent(name: string, parameters?: Record<string, unknown>): void {
    if (environment.production) this.send(({ pixel }) => [pixel.track(name, parameters)]);
  }

  /**
   * Counts each page view twice: under the page's name when the page opens, and under its route pattern, such as
   * "/place/:id", after the navigation.
   */
  private countPageViews(): void {
    this.events.subscribe('view:enter', (page) => {
      if (!page || page === 'e') return;
      this.countPageView(page);
      this.trackFbEvent('PageView');
    });

    const pages = this.router.events.pipe(
      filter((event) => event instanceof NavigationEnd),
      // The first navigation may end before this service is created: count its page now.
      startWith(...(this.router.navigated ? [null] : [])),
      map(() => pagePattern(this.router.routerState.snapshot)),
    );
    pages.subscribe((page) => {
      this.countPageView(page);
      this.send(({ pixel }) => [pixel.track('PageView'), pixel.trackCustom('Page Views', { page })]);
    });
  }

  private countPageView(page: string): void {
    this.send(({ mixpanel, firebase }) => [
      mixpanel.track(page, { env }),
      mixpanel.track('Page Viewed', { page, env }),
      firebase.setCurrentScreen({ screenName: page }),
      firebase.logEvent({ name: 'page_view', params: { page } }),
    ]);
  }

  /** Sends data to the analytics services. Calls wait until the services' clients are loaded, and keep their order. */
  private send(calls: (clients: AnalyticsClients) => unknown[]): void {
    this.clients
      ?.then((clients) => clients && Promise.all(calls(clients)))
      .catch((error: unknown) => console.error('ERROR TRACKING EVENT, analytics.service', error));
  }
}

function identifyUser(firebase: AnalyticsClients['firebase'], userId: string | null, properties: object) {
  const entries = Object.entries(properties).map(([key, value]) => ({ key, value: value?.toString() || null }));
  return [firebase.setUserId({ userId }), ...entries.map((entry) => firebase.setUserProperty(entry))];
}
