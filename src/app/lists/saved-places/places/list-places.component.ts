import { Component, computed, inject, signal } from '@angular/core';
import type { ReorderEndCustomEvent } from '@ionic/angular';
import type { PlaceCollectionEntity } from 'app/api/models/place-collection';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { placesOf, withPlaces } from 'app/lists/own-list';
import { PlacesInListsService } from 'app/lists/places-in-lists.service';
import { SharedModule } from 'app/shared/shared.module';
import { ShownList } from '../shown-list';
import { misplaced, moved } from './order';
import { PlaceRow } from './place-row.component';

/** The places of the list on the page. Members can drag them into another order. */
@Component({
  selector: 'list-places',
  imports: [SharedModule, PlaceRow],
  template: `
    <ion-reorder-group
      role="list"
      [disabled]="!shown.isMember()"
      (ionReorderStart)="freezeRows()"
      (ionReorderEnd)="doReorder($event)"
    >
      @for (place of places(); track place.id) {
        <place-row role="listitem" [place]="place" animate.leave="removed" />
      }
    </ion-reorder-group>
  `,
  styleUrl: '../../../shared/lists/removal.scss',
})
export class ListPlaces {
  private readonly feedback = inject(FeedbackService);
  private readonly listPlaces = inject(PlacesInListsService);
  protected readonly shown = inject(ShownList);

  /**
   * The rows to show while the user drags a place; null otherwise. If a row appeared or disappeared during the drag,
   * the dragged place would end up in the wrong position.
   */
  private readonly held = signal<PlaceCollectionEntity[] | null>(null);
  /** The visible rows. Places whose venue was deleted are left out. */
  protected readonly places = computed(
    () => this.held() ?? this.shown.list()?.collectionLink?.items.filter(({ entity }) => entity) ?? [],
  );

  /** Keeps the rows unchanged while the user drags a place, and loads friends' changes to the list meanwhile. */
  protected freezeRows(): void {
    this.held.set(this.places());
    // Wait no longer than a second, because the new order can't be saved before this request has ended.
    void this.shown.refresh(1000);
  }

  protected async doReorder({ detail }: ReorderEndCustomEvent): Promise<void> {
    // Freeze the rows here if the user has moved the place with the arrow keys, since no drag has started then.
    if (!this.held()) this.freezeRows();
    const { id } = this.places()[detail.from];
    const order = detail.complete([...this.places()]) as PlaceCollectionEntity[];
    this.held.set(null);
    if (detail.from === detail.to) return;
    const saved = this.shown.save(
      (list) => withPlaces(list, moved(placesOf(list), id, order)),
      (list) => this.saveOrder(list),
    );
    await this.feedback.whileLoading(translate('WISHLIST.swapping'), () => saved);
  }

  private async saveOrder(list: DisplayedList): Promise<DisplayedList | false> {
    const writes = misplaced(placesOf(list)).map(({ id, orderIndex }) =>
      this.listPlaces.changePlace(id!, { orderIndex }),
    );
    const changes = await Promise.all(writes);
    return changes.every((change) => change !== false) && changes.reduce((changed, change) => change(changed), list);
  }
}
