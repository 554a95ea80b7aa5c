/*
 * Maps each keyword to an action, runs it and reports it to the analytics. Most actions first ask
 * for something, in a modal or through the device's position, and then open a page; they end early
 * if they get no answer. All of them share one flag, so a tap during a running search is ignored.
 * A failed action is logged instead of being passed on to the caller.
 */
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { waitFor } from 'app/api/retries';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { preferences } from 'app/core/device/preferences';
import { firstNotNull } from 'app/core/first-not-null';
import { translate } from 'app/core/language/texts';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { randomIntFromInterval } from 'app/core/utils/helpers/random';
import { GeolocationService } from 'app/location/geolocation.service';
import { explainMissingPosition } from 'app/location/position-missing';
import { CategoryType } from 'app/search/categories/category-type';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { DiscoverService } from '../data/discover.service';
import { friendsSearchParams } from '../modals/friends-midpoint';
import type { SearchKeyword } from './cards/popular-searches';

const places = ['tabs', 'tabs', 'places'];
const longestWaitForCity = 5000;

/** Runs the searches that the home tab offers, one at a time. */
@Injectable({ providedIn: 'root' })
export class SearchActionsService {
  private readonly analytics = inject(AnalyticsService);
  private readonly discover = inject(DiscoverService);
  private readonly feedback = inject(FeedbackService);
  private readonly geolocation = inject(GeolocationService);
  private readonly logger = inject(LoggerService);
  private readonly navigation = inject(NavController);
  private readonly signInFirst = inject(SignInFirstService);
  private readonly store = inject(StoreService);

  private isSearching = false;

  /**
   * The Record type makes the compiler demand an action for each keyword.
   */
  private readonly actions: Record<SearchKeyword, () => Promise<unknown>> = {
    location: () => this.searchAroundUser(),
    random: () => this.randomSearch(),
    'between-friends': () => this.searchBetweenFriends(),
    'day-plan': () => this.onPlayDay(),
    share: () => this.inviteFriends(),
    'venue-criteria': () => this.feedback.openModal('zelk-venue-criteria'),
  };

  async searchBy(keyword: SearchKeyword): Promise<void> {
    // Nothing is awaited between this check and setting the flag, so two taps in quick succession
    // can't both get through.
    if (this.isSearching) return;
    this.isSearching = true;
    // Since the failure is caught here, awaiting the action below doesn't throw, and the flag is
    // reset at the end. Otherwise, one failed search would block all later ones.
    const action = this.actions[keyword]().catch((error) =>
      this.logger.error(error, 'searchBy - Search Actions Service'),
    );
    // The analytics count the search for a random venue when it begins, and all other searches when they end.
    if (keyword !== 'random') await action;
    this.analytics.trackEvent('Discover Search', { type: keyword });
    // Only the random search can still be running here. The others have already ended, so this
    // continues at once.
    await action;
    this.isSearching = false;
  }

  private async searchAroundUser(): Promise<void> {
    const city = await this.feedback.whileLoading(translate('LOCATION.finding'), () =>
      this.geolocation.getCurrentPosition(true, true, true),
    );
    // Undefined means that no position was found, which is explained to the user. Null ends the
    // search without a message, since the user has just refused access to the location.
    if (city === undefined) explainMissingPosition(this.feedback);
    if (!city) return;
    const queryParams = { orderBy: 'location', sortDirection: 'asc', openMap: true };
    await this.navigation.navigateForward(places, { queryParams });
  }

  private async randomSearch(): Promise<void> {
    const properties = { type: CategoryType.ENTITY, showSubCategories: false };
    const choice = await this.feedback.openModal('category-search', properties, 'large-overlay-modal');
    if (!choice) return;
    // "All" leaves both lists undefined, so the search isn't limited to a category. Otherwise the
    // first subcategory wins over the first category: Drinks with Rooftops searches for Rooftops.
    const { categories, subCategories } = choice === 'All' ? {} : choice;
    this.trackFeature('Random Search');

    // The wait for the city happens inside the overlay, so the user sees that something is going
    // on during both the wait and the request.
    const venues = await this.feedback.whileLoading(translate('DISCOVER.magic'), async () => {
      // Right after the app's start, the active city may still be unknown. Wait a few seconds for it.
      const city = await Promise.race([firstNotNull(this.store.object$('city')), waitFor(longestWaitForCity)]);
      // Without a city no request is sent, and null leads to the same toast as an empty list.
      return city ? this.discover.randomSearch(subCategories?.[0] ?? categories?.[0]) : null;
    });
    if (!venues?.length) return this.feedback.showToast(translate('COMMON.wentWrong'), { duration: 2000 });
    // The upper bound is the last index. With a single venue both bounds are 0.
    const { id } = venues[randomIntFromInterval(0, venues.length - 1)];
    await this.navigation.navigateForward(['place', id]);
  }

  private async searchBetweenFriends(): Promise<void> {
    const result = await this.feedback.openModal('between-friends-search-modal');
    const queryParams = friendsSearchParams(result);
    // Without parameters there is nothing to search for, so the feature isn't counted and the page
    // stays.
    if (!queryParams) return;
    this.trackFeature('Between Friends');
    await this.navigation.navigateForward(places, { queryParams });
  }

  /** Opens day planning. A modal explains it once per device. Guests see a toast that they have to sign in. */
  private async onPlayDay(): Promise<void> {
    if (!(await preferences.get('plan-your-day-guide'))) {
      // Saved before the modal opens, so the guide counts as shown even if the user closes it
      // without going on.
      await preferences.set('plan-your-day-guide', new Date().toISOString());
      if (!(await this.feedback.openModal('plan-your-day-guide', {}, 'large-overlay-modal'))) return;
    } else if (this.store.isGuest()) {
      return this.feedback.showToast(translate('DISCOVER.signInToPlan'), { duration: 3000 });
    }
    this.trackFeature('Plan Day');
    // Set before the navigation, so that the key is already there when the page with the places
    // opens.
    this.store.setKey('planning-day-active', true);
    await this.navigation.navigateForward(places);
  }

  private async inviteFriends(): Promise<void> {
    // A function, because the modal opens either now or only after the guest has signed in.
    const open = () => this.feedback.openModal('share-signup-modal', {}, 'auto-height ios-slide-modal');
    if (!this.store.isGuest()) await open();
    // Signing up may take long, since it includes the onboarding. Don't block the other buttons meanwhile.
    else void this.signInFirst.ask().then((hasSignedIn) => (hasSignedIn ? open() : undefined));
  }

  /**
   * Counted in addition to the event in `searchBy`, and only once the user has gone far enough. A
   * random search that is cancelled in the category modal thus sends "Discover Search" but not
   * this event.
   */
  private trackFeature(feature: string): void {
    this.analytics.trackEvent('App Feature Used', { feature, type: 'Stand Alone' });
  }
}
