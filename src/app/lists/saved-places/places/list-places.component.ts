import { Component, computed, inject } from '@angular/core';
import type { ReorderEndCustomEvent } from '@ionic/angular';
import type { PlaceCollectionEntity } from 'app/api/models/place-collection';
import { injectTranslate } from 'app/core/language/translate';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ListPlacesService } from 'app/lists/list-places.service';
import { SharedModule } from 'app/shared/shared.module';
import { ShownList } from '../shown-list';
import { misplaced, withOrder } from './order';
import { PlaceRow } from './place-row.component';

/** The places of the list on the page, which members drag into order. */
@Component({
  selector: 'list-places',
  imports: [SharedModule, PlaceRow],
  template: `
    <ion-reorder-group [disabled]="!shown.isMember()" (ionReorderEnd)="doReorder($event)">
      @for (place of places(); track place.id) {
        <place-row [place]="place" animate.leave="removed" />
      }
    </ion-reorder-group>
  `,
  styleUrl: '../../../shared/lists/removal.scss',
})
export class ListPlaces {
  private readonly feedback = inject(FeedbackService);
  private readonly listPlaces = inject(ListPlacesService);
  protected readonly shown = inject(ShownList);
  private readonly translate = injectTranslate();

  /** A venue may be gone. */
  protected readonly places = computed(
    () => this.shown.list()?.collectionLink?.items.filter(({ entity }) => entity) ?? [],
  );

  protected async doReorder({ detail }: ReorderEndCustomEvent): Promise<void> {
    const order = detail.complete([...this.places()]) as PlaceCollectionEntity[];
    if (detail.from === detail.to) return;
    const saved = this.shown.save(
      (list) => withOrder(list, order),
      async () => {
        const writes = misplaced(order).map(({ id, orderIndex }) =>
          this.listPlaces.updatePlaceCollectionEntity(id!, { orderIndex }),
        );
        return (await Promise.all(writes)).every((isSaved) => isSaved);
      },
    );
    await this.feedback.whileLoading(this.translate('WISHLIST.swapping'), () => saved);
  }
}
