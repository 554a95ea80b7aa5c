/*
 * Shows one place of a list and passes the member's actions on to the page's `ShownList`, which
 * owns the list. Venue, picture and tick are computed from the `place` input and the current user,
 * so they follow each change of the list. A visit goes through `save`, which shows it at once and
 * undoes it after a failure. A new photo and a removal go through `follow`, which shows them only
 * when the work is done.
 */
import { Component, computed, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import type { IonItemSliding } from '@ionic/angular';
import type { PlaceCollectionEntity } from 'app/api/models/place-collection';
import { withChangedPlace, withoutPlace } from 'app/lists/own-list';
import { PlacesInListsService } from 'app/lists/places-in-lists.service';
import { injectRemovalOverlay } from 'app/shared/lists/removal-overlay';
import { pictureAddress, placeholderPicture } from 'app/shared/media/media-address';
import { injectOpenVenue } from 'app/shared/page/open-venue';
import { stackPage } from 'app/shared/page/stack-page';
import { SharedModule } from 'app/shared/shared.module';
import { ListPhotosService } from '../list-photos.service';
import { ShownList } from '../shown-list';
import { withVisit } from './visits';

/** A place of the list on the page. Members can mark it as visited, change its photo, move it and remove it. */
@Component({
  selector: 'place-row',
  imports: [SharedModule],
  providers: [ListPhotosService],
  templateUrl: './place-row.component.html',
  styleUrls: ['../../../shared/lists/row.scss', './place-row.component.scss'],
})
export class PlaceRow {
  private readonly openVenue = injectOpenVenue();
  protected readonly photos = inject(ListPhotosService);
  private readonly places = inject(PlacesInListsService);
  private readonly removeBehindOverlay = injectRemovalOverlay('COMMON.justAMoment');
  protected readonly shown = inject(ShownList);

  /**
   * Added to the URL of the venue's page. Calculated only once, so that both taps of a double tap lead to the same URL,
   * and the page opens only once.
   */
  private readonly stackPage = stackPage(inject(Router));

  readonly place = input.required<PlaceCollectionEntity>();

  protected readonly venue = computed(() => this.place().entity!);
  protected readonly picture = computed(
    () => pictureAddress(this.place().images?.[0], 'zelk-lists', 100) ?? pictureAddress(this.venue().logo, 'logo', 100),
  );
  protected readonly fallback = placeholderPicture();
  protected readonly isTicked = computed(() => !!this.place().usersVisited?.includes(this.shown.user()?.id ?? ''));

  protected goToEntity(): void {
    void this.openVenue(this.venue(), this.stackPage);
  }

  protected toggleChecked(): void {
    const { id } = this.place();
    // Both values are fixed before `save` runs: it shows the change at once, so `isTicked()` would
    // already return the new state inside the callbacks.
    const [userId, isTicked] = [this.shown.user()!.id!, !this.isTicked()];
    void this.shown.save(
      (list) => withVisit(list, id!, userId, isTicked),
      async (list) => {
        const change = await this.places.saveVisit(id!, userId, isTicked);
        // A falsy `change` reaches `save` as a failure, so the tick goes back.
        return change && change(list);
      },
    );
  }

  protected async addListItemImage(): Promise<void> {
    const place = this.place();
    const photo = await this.photos.uploadImage(this.shown.list()!, place);
    // The upload is over before `follow` starts, so the photo is put into the list as it is by
    // then, and other changes needn't wait for the upload. Without a photo, the list stays as it
    // is.
    if (photo) await this.shown.follow(async (list) => withChangedPlace(list, place.id!, { images: [photo] }));
  }

  protected async removeFromList(row: IonItemSliding): Promise<void> {
    void row.close();
    const place = this.place();
    // If the removal returns a falsy value, `follow` leaves the list unchanged.
    const remove = () =>
      this.shown.follow(
        async (list) => (await this.places.removeFromList(list, place)) && withoutPlace(list, place.id!),
      );
    await this.removeBehindOverlay(remove);
  }
}
