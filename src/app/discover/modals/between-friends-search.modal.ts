/*
 * Collects the places of the user's friends, an optional category of venues and the user's own
 * position, and closes the modal with them as one result. On opening, it first looks up whether
 * the introduction has been read and then asks for the position, while the user can already choose
 * places. The footer's action depends on `showIntro`: it ends the introduction first and submits
 * the search only afterwards. All state is held in signals, which `search` reads at the moment of
 * the tap.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { City, CityArea } from 'app/api/models/city';
import { preferences } from 'app/core/device/preferences';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { UserPosition } from 'app/location/city.model';
import { GeolocationService } from 'app/location/geolocation.service';
import { CategoriesService } from 'app/search/categories/categories.service';
import { CategoryType, categoriesToChoose } from 'app/search/categories/category-type';
import { named } from 'app/search/search-filter-modal/filter-options';
import { FilterSection } from 'app/search/search-filter-modal/filter-section.component';
import { hearSteps } from 'app/shared/hear-steps';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

/**
 * `locations` is null rather than empty if no place has been chosen.
 */
export interface BetweenFriendsResult {
  locations: (City | CityArea)[] | null;
  /**
   * Undefined if the position is still being determined or couldn't be found when the user
   * searches.
   */
  userLocation?: UserPosition;
  /** The title of the category that the user has chosen. */
  category?: string;
}

/**
 * The key under which the app remembers that the introduction has been confirmed.
 */
const introRead = 'between-friends';

/** Asks for the places where the user's friends are. The result is a `BetweenFriendsResult`. */
@Component({
  selector: 'between-friends-search-modal',
  imports: [SharedModule, ModalHeader, FilterSection],
  templateUrl: './between-friends-search.modal.html',
  styleUrls: ['./guide.scss', './between-friends-search.modal.scss'],
})
export class BetweenFriendsSearchModalComponent {
  /**
   * Exists only for the type checker: `declare` creates no property at run time.
   */
  declare readonly answer: BetweenFriendsResult;

  private readonly feedback = inject(FeedbackService);
  private readonly geolocation = inject(GeolocationService);

  /** Whether the introduction is shown. Undefined until the app has checked whether the user has read it. */
  protected readonly showIntro = signal<boolean | undefined>(undefined);
  protected readonly locations = signal<(City | CityArea)[]>([]);
  protected readonly location = signal<UserPosition | undefined>(undefined);
  /**
   * Becomes true once the request for the position has resolved, even without a position. This
   * tells "still waiting" from "none found", as `location` is undefined in both cases.
   */
  protected readonly locationLoaded = signal(false);

  private readonly categories = toSignal(inject(CategoriesService).categories$, { initialValue: [] });
  protected readonly categoryOptions = computed(() =>
    named(categoriesToChoose(this.categories(), CategoryType.ENTITY).map(({ title }) => title!)),
  );
  protected readonly selectedCategory = signal<string | undefined>(undefined);

  constructor() {
    hearSteps(this.showIntro);
    void this.start();
  }

  /**
   * While the introduction is shown, this only confirms it and leaves the modal open.
   */
  protected search(): void {
    if (this.showIntro()) {
      this.showIntro.set(false);
      void preferences.set(introRead, 'true');
      return;
    }
    const result: BetweenFriendsResult = {
      locations: this.locations().length ? this.locations() : null,
      userLocation: this.location(),
      category: this.selectedCategory(),
    };
    void this.feedback.closeModal(result);
  }

  protected async addLocation(): Promise<void> {
    // `chosen` passes the current places on, so that the list can start from them.
    const properties = { multipleChoice: true, hideLocation: true, chosen: this.locations() };
    const chosen = await this.feedback.openModal('locations-list', properties);
    // Closing the list without a choice gives no array, and the earlier places are then kept. An
    // empty array does replace them.
    if (Array.isArray(chosen)) this.locations.set(chosen);
  }

  /**
   * Goes by index rather than by title, so that just the tapped row disappears.
   */
  protected removeLocation(index: number): void {
    this.locations.update((places) => places.filter((_, i) => i !== index));
  }

  private async start(): Promise<void> {
    // The introduction is settled before the position is requested, as the latter can take long
    // and would hold up the page.
    this.showIntro.set(!(await preferences.get(introRead)));
    this.location.set((await this.geolocation.getCurrentPosition(false, true)) ?? undefined);
    this.locationLoaded.set(true);
  }
}
