import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import type { PlaceCollection } from 'app/api/models/place-collection';
import { firstNotNull } from 'app/core/first-not-null';
import { injectRetry } from 'app/core/network/retry';
import { StoreService } from 'app/core/store/store.service';
import { placeholderPicture } from 'app/shared/media/media-address';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import { UserPlacesListService } from '../user-places-list.service';

/** A list of places, such as the plan of a day. */
@TrackViewEnter('UserSavedPlacesPage')
@Component({
  selector: 'user-saved-places',
  imports: [SharedModule, EmptyStateComponent, ErrorTypeComponent, SkeletonListComponent],
  templateUrl: './user-saved-places.page.html',
  styleUrls: ['../../shared/lists/row.scss', '../../shared/page/large-title.scss'],
  // A title in the user's own words may be long.
  styles: 'ion-title span { white-space: normal; }',
})
export class UserSavedPlacesPage implements OnInit {
  private readonly lists = inject(UserPlacesListService);
  private readonly navigation = inject(NavController);
  private readonly store = inject(StoreService);

  /** Of the list. */
  readonly id = input<string>();

  /** Null when there is no such list. */
  protected readonly list = signal<PlaceCollection | null | undefined>(undefined);
  protected readonly failure = signal<ErrorType | null>(null);
  protected readonly places = computed(
    () => this.list()?.collectionLink?.items.flatMap(({ entity }) => entity ?? []) ?? [],
  );
  protected readonly fallback = placeholderPicture();
  private readonly retryLater = injectRetry(() => this.load());

  ngOnInit(): void {
    void this.load();
  }

  protected async load(): Promise<void> {
    this.failure.set(null);
    // The request is signed accordingly.
    await firstNotNull(this.store.key$('authenticated'));
    const id = this.id();
    const list = id ? await this.lists.getListById(id) : null;
    if (!isFailure(list)) return this.list.set(list);
    this.failure.set(list);
    this.retryLater();
  }

  protected open(place: Entity): void {
    this.store.setObject('currentEntity', place);
    void this.navigation.navigateForward(['place', place.id]);
  }
}
