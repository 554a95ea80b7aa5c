import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonSearchbar } from '@ionic/angular/ion-searchbar';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { Entity } from 'app/api/models/entity';
import { ListPlacesService } from 'app/lists/list-places.service';
import { venueRow } from 'app/search/search-page/result-rows';
import { injectClose } from 'app/shared/close-modal';
import { placeholderPicture } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';

/** Finds a venue for a list, and answers with it. */
@Component({
  selector: 'venue-search-modal',
  imports: [SharedModule, EmptyStateComponent, ErrorTypeComponent, SkeletonListComponent],
  templateUrl: './venue-search.modal.html',
  styleUrls: ['../../../shared/lists/row.scss', './venue-search.modal.scss'],
})
export class VenueSearchModalComponent {
  declare readonly answer: Entity;

  private readonly places = inject(ListPlacesService);
  protected readonly close = injectClose();

  private readonly field = viewChild.required(IonSearchbar);

  /** What was searched for last. */
  protected readonly term = signal('');
  protected readonly isSearching = signal(false);
  protected readonly failure = signal<ErrorType | null>(null);
  private readonly venues = signal<Entity[] | null>(null);
  protected readonly rows = computed(() => this.venues()?.map(venueRow));
  protected readonly fallback = placeholderPicture();

  ionViewDidEnter(): void {
    void this.field().setFocus();
  }

  protected type(text: string): void {
    if (text !== this.term()) void this.search(text);
  }

  protected async search(term: string): Promise<void> {
    this.term.set(term);
    this.isSearching.set(true);
    const answer = await this.places.searchPlaces(term);
    if (term !== this.term()) return;
    this.isSearching.set(false);
    this.failure.set(isFailure(answer) ? answer : null);
    if (!isFailure(answer)) this.venues.set(answer.items);
  }
}
