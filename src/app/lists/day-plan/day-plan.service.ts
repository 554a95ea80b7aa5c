import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Drafts } from 'app/api/drafts';
import { orNull } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import type { UserWishListLink } from 'app/api/models/place-collection';
import { UserCollectionsService } from 'app/auth/collections/user-collections.service';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { uuidv4 } from 'app/core/utils/helpers/random';
import { UsageService } from 'app/core/utils/usage.service';
import { injectUnsent } from 'app/shared/unsent';
import { ownLists } from '../own-lists';
import { UserPlacesListService } from '../user-places-list.service';

/** A venue that the user has added to the day plan, with the data from the venue's page. */
export type PlannedPlace = Entity & { id: string; title: string };

/** Collects the venues for a day plan, then creates a list of places from them. */
@Injectable({ providedIn: 'root' })
export class DayPlanService {
  private readonly collections = inject(UserCollectionsService);
  private readonly usage = inject(UsageService);
  private readonly feedback = inject(FeedbackService);
  private readonly lists = inject(UserPlacesListService);
  private readonly navigation = inject(NavController);
  private readonly store = inject(StoreService);
  private readonly drafts = new Drafts();
  private readonly unsent = injectUnsent();

  addToDayPlanTempList(venue: PlannedPlace): void {
    const places = this.store.getObject('day-plan-list') ?? [];
    if (places.some(({ id }) => id === venue.id)) {
      void this.feedback.showToast(translate('DAY_PLAN.alreadyAdded'), { duration: 3000 });
      return;
    }
    this.store.setObject('day-plan-list', [...places, venue]);
    void this.feedback.showToast(translate('DAY_PLAN.added'), { duration: 2000 });
  }

  /**
   * Creates a list of the planned places and opens it. Resolves to false if the user enters no title or the list can't
   * be created. The user can then continue with the plan.
   */
  async createDayPlan(): Promise<boolean> {
    const typed = this.unsent.of('title of a day plan', '');
    const title = await this.lists.createListPrompt(typed);
    if (!title) return false;
    const link = await this.feedback.whileLoading(translate('DAY_PLAN.creating'), () => this.listOfPlan(title));
    if (!link) {
      void this.feedback.showToast(translate('DAY_PLAN.error'), { duration: 2500 });
      return false;
    }
    typed.set('');
    this.collections.add(ownLists, link);
    this.store.setKey('planning-day-active', false);
    this.store.setObject('day-plan-list', null);
    void this.feedback.showToast(translate('DAY_PLAN.created'), { duration: 2500 });
    await this.navigation.navigateForward('user-saved-places', { queryParams: { id: link.listId } });
    return true;
  }

  /**
   * Creates a list of the planned places, in their order. Returns the user's membership of the list, or null if the
   * list couldn't be created.
   */
  private async listOfPlan(title: string): Promise<UserWishListLink | null> {
    const user = this.store.getObject('currentUser');
    const places = this.store.getObject('day-plan-list');
    if (!user?.id || !places) return null;
    const plan = [user.id, title, places.map(({ id }) => id)];
    const list = { title, userId: user.id, owners: [user.cognitoUsername!], securityCode: uuidv4() };
    const link = orNull(await this.drafts.send(plan, (id) => this.lists.writeList({ id, ...list }, places)));
    if (link) places.forEach((place) => this.usage.addVenueCount(place, 'list'));
    return link;
  }
}

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    'day-plan-list': PlannedPlace[];
  }
}
