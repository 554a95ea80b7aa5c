/*
 * Shows one list of places and keeps it current while the page is in use. The list is read again
 * whenever the page is entered or the app is reopened, and `ShownList` holds the result that the
 * rest of the class works on. A venue picked in the search modal is sent to the backend while the
 * remaining places load, then merged into the latest list and scrolled into view. Leaving the page
 * saves the description.
 */
import { Component, DestroyRef, Injector, afterNextRender, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import type { Entity } from 'app/api/models/entity';
import { appReopened$ } from 'app/core/device/app';
import { translate } from 'app/core/language/texts';
import { injectDarkHeader } from 'app/core/utils/dark-header';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { HeaderScrollShowDirective } from 'app/shared/directives/header-scroll-show.directive';
import { NextPageComponent } from 'app/shared/lists/next-page.component';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { isMotionReduced } from 'app/shared/reduced-motion';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { citiesOf, containsVenue, withPlace } from '../own-list';
import { PlacesInListsService } from '../places-in-lists.service';
import { ListCover } from './cover/list-cover.component';
import { ListTitle } from './cover/list-title';
import { Invitation } from './invitation';
import { ListDescription } from './list-description.component';
import { ListOptions } from './list-options';
import { ListPlaces } from './places/list-places.component';
import { ShownList } from './shown-list';

/** A list of places, such as the plan of a day. Its members change it together. */
@TrackViewEnter('UserSavedPlacesPage')
@Component({
  selector: 'user-saved-places',
  imports: [
    SharedModule,
    EmptyStateComponent,
    ErrorTypeComponent,
    HeaderScrollShowDirective,
    ListCover,
    ListDescription,
    ListPlaces,
    NextPageComponent,
  ],
  providers: [Invitation, ListOptions, ListTitle, ShownList],
  templateUrl: './user-saved-places.page.html',
  styleUrls: ['../../shared/page/picture-page.scss', './user-saved-places.page.scss'],
})
export class UserSavedPlacesPage {
  private readonly destroyRef = inject(DestroyRef);
  private readonly feedback = inject(FeedbackService);
  private readonly injector = inject(Injector);
  protected readonly options = inject(ListOptions);
  private readonly places = inject(PlacesInListsService);
  protected readonly shown = inject(ShownList);

  private readonly content = viewChild.required(IonContent);
  private readonly description = viewChild(ListDescription);
  private readonly header = viewChild.required(HeaderScrollShowDirective);

  /**
   * True from the moment a venue is picked until it was added or refused, but not while the modal
   * is open.
   */
  protected readonly isAdding = signal(false);

  constructor() {
    // Angular creates a provider on its first injection, so this makes sure that the service
    // exists although the page keeps no reference to it.
    inject(Invitation);
    // The cover is behind the status bar until the header appears.
    injectDarkHeader(() => !this.header().shown());
    // Ionic fires no view events when the app returns from the background. `takeUntilDestroyed()`
    // without an argument works only in an injection context, such as this constructor.
    appReopened$.pipe(takeUntilDestroyed()).subscribe(() => void this.shown.read());
  }

  /**
   * Loads the list again whenever the page appears: friends may have changed the list, or the user may have added a
   * venue to it from the venue's page.
   */
  protected ionViewWillEnter(): void {
    void this.shown.read();
  }

  /**
   * Ionic can keep a page alive beneath the next one, so waiting for its destruction could delay
   * the save. The description is optional because the template may not have rendered it.
   */
  protected ionViewWillLeave(): void {
    void this.description()?.save();
  }

  protected async openSearchModal(): Promise<void> {
    if (this.isAdding()) return;
    // Needs a loaded list: the `!` only silences the compiler.
    const cities = citiesOf(this.shown.list()!);
    const venue = await this.feedback.openModal('venue-search-modal', { cities }, 'large-overlay-modal');
    if (!venue) return;
    this.isAdding.set(true);
    const isAdded = await this.add(venue);
    this.isAdding.set(false);
    // Saving can outlast the page, and then there is nothing left to scroll.
    if (isAdded && !this.destroyRef.destroyed) this.showLastPlace();
  }

  private async add(venue: Entity): Promise<boolean> {
    const list = this.shown.list();
    if (!list) return false;
    if (containsVenue(list, venue)) {
      void this.feedback.showToast(translate('WISHLIST.alreadyAdded', { place: venue.title }), { duration: 2000 });
      return false;
    }
    // Not awaited here, so that saving and loading overlap. The callback below awaits it.
    const adding = this.places.addToList(list, venue, true);
    // While the new place is being saved, load all places that friends have added: the new place goes below them.
    await this.shown.readToTheEnd();
    // The place goes into `latest` rather than `list`, which was read before the remaining places
    // loaded. Without a saved place, nothing is merged.
    return this.shown.follow(async (latest) => {
      const place = await adding;
      return place && withPlace(latest, place);
    });
  }

  private showLastPlace(): void {
    // The new place is in the DOM only after the next render; scrolling earlier would stop above
    // it. The injector is passed explicitly because this runs after an `await`, outside any
    // injection context.
    const scroll = () => void this.content().scrollToBottom(isMotionReduced() ? 0 : 1000);
    afterNextRender(scroll, { injector: this.injector });
  }
}
