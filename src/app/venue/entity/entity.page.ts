import { Component, DestroyRef, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ActivatedRoute, type Params } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { TranslateService } from '@ngx-translate/core';
import { RecordStatus } from 'app/api/enums/app-enums';
import type { Entity } from 'app/api/models/entity';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { isNotNull } from 'app/core/is-not-null';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { UtilsService } from 'app/core/utils/utils.service';
import { type PlannedPlace, UserPlacesListService } from 'app/lists/user-places-list.service';
import { LoadingPageComponent } from 'app/shared/media/loading-page.component';
import { HeaderScrollShowDirective } from 'app/shared/page/header-scroll-show.directive';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { distinctUntilChanged, filter, switchMap, take } from 'rxjs';
import { EntityService } from '../data/entity.service';
import { MenuService } from '../menus/menu.service';
import { ToolbarColorDirective } from '../pieces/toolbar-color.directive';
import { VenueActionsService } from './venue-actions.service';
import { canBook } from './venue-booking';
import { VenueBookingService } from './venue-booking.service';
import { VenueContent } from './venue-content.component';
import { VenueControls } from './venue-controls.component';
import { VenueIdentity } from './venue-identity.component';
import { VenuePictures } from './venue-pictures.component';
import { venueTheme } from './venue-theme';

/** One venue: what its card knew at once, then everything. */
@TrackViewEnter('EntityPage')
@Component({
  selector: 'entity',
  imports: [
    SharedModule,
    HeaderScrollShowDirective,
    LoadingPageComponent,
    ToolbarColorDirective,
    VenueContent,
    VenueControls,
    VenueIdentity,
    VenuePictures,
  ],
  templateUrl: './entity.page.html',
  styleUrl: './entity.page.scss',
})
export class EntityPage {
  private readonly actions = inject(VenueActionsService);
  private readonly analytics = inject(AnalyticsService);
  private readonly booking = inject(VenueBookingService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly lists = inject(UserPlacesListService);
  private readonly menus = inject(MenuService);
  private readonly navigation = inject(NavController);
  private readonly route = inject(ActivatedRoute);
  private readonly store = inject(StoreService);
  private readonly translate = inject(TranslateService);
  private readonly utils = inject(UtilsService);
  private readonly venues = inject(EntityService);

  /** What the screen before this one knew of the venue, then the whole record. */
  protected readonly venue = signal<Entity | null>(null);
  protected readonly loaded = signal(false);
  /** The id of the user's follow. */
  protected readonly isSubscribed = signal<string | null>(null);
  protected readonly planningDay = slot(this.store.key$<boolean>('planning-day-active'));

  protected readonly theme = computed(() => venueTheme(this.venue()));
  protected readonly canBook = computed(() => this.loaded() && canBook(this.venue()!));

  constructor() {
    this.utils.setStatusBarStyle(true);
    this.destroyRef.onDestroy(() => this.utils.setStatusBarStyle());

    const id = this.route.snapshot.paramMap.get('id')!;
    const known = this.store.getObject<Entity>('currentEntity');
    if (known?.id === id) this.venue.set(known);
    // Who is signed in decides how the request is signed.
    this.store
      .key$<boolean>('authenticated')
      .pipe(
        filter(isNotNull),
        take(1),
        switchMap(() => this.venues.getEntityWithContent(id)),
        takeUntilDestroyed(),
      )
      .subscribe((venue) => void this.show(venue));
  }

  protected ionViewDidEnter(): void {
    this.analytics.trackTiming('Venue Page', 'page');
  }

  protected toggleFavorite(venue: Entity): void {
    void this.venues.toggleFavorite(venue, this.isSubscribed);
  }

  protected book(venue: Entity, params?: Params): void {
    void this.booking.book(venue, params);
  }

  protected addToDayPlan(venue: Entity): void {
    this.lists.addToDayPlanTempList(venue as PlannedPlace);
    this.navigation.back();
  }

  private async show(venue: Entity): Promise<void> {
    if (venue.status === RecordStatus.DELETED) {
      void this.utils.showToast(this.translate.instant('ENTITY.venueNotFound') as string, 2000);
      this.navigation.back();
      return;
    }
    this.venue.set(venue);
    this.loaded.set(true);
    void this.utils.toggleLoading(null, true);
  }
}
