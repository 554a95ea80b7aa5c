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

/** The places of the list on the page, which members drag into order. */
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
   * The places at the start of a drag; null otherwise. If a place appeared or disappeared during the drag, the
   * dragged one would end up in the wrong position.
   */
  private readonly held = signal<PlaceCollectionEntity[] | null>(null);
  /** Leaves out places whose venue was deleted. */
  protected readonly places = computed(
    () => this.held() ?? this.shown.list()?.collectionLink?.items.filter(({ entity }) => entity) ?? [],
  );

  /**
   * Keeps the rows unchanged during a drag. Meanwhile, loads what friends have changed: a drag takes about a second.
   */
  protected freezeRows(): void {
    this.held.set(this.places());
    void this.shown.refresh(1000);
  }

  protected async doReorder({ detail }: ReorderEndCustomEvent): Promise<void> {
    // The arrow keys move a row without starting a drag, so the rows aren't frozen yet.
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
