/*
 * Edits a copy of the planned places and writes it back to the store. Removing a place saves at
 * once, while a new order is saved when the modal is destroyed.
 */
import { Component, type OnDestroy, inject, signal } from '@angular/core';
import type { ReorderEndCustomEvent } from '@ionic/angular';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { RemovableRow } from 'app/shared/lists/removable-row.component';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import type { PlannedPlace } from './day-plan.service';

/** Lists the places of the planned day, for the user to reorder or remove. */
@Component({
  selector: 'day-plan-list-modal',
  imports: [SharedModule, EmptyStateComponent, RemovableRow],
  templateUrl: './day-plan-list.modal.html',
  styleUrl: './day-plan-list.modal.scss',
})
export class DayPlanListModal implements OnDestroy {
  private readonly store = inject(StoreService);
  protected readonly feedback = inject(FeedbackService);

  /**
   * Read once on opening. Later changes to the store don't show here, and `publish` overwrites
   * them.
   */
  protected readonly places = signal(this.store.getObject('day-plan-list') ?? []);
  private moved = false;

  /** Saves the new order, also if the modal is swiped away. */
  ngOnDestroy(): void {
    if (this.moved) this.publish();
  }

  protected move({ detail }: ReorderEndCustomEvent): void {
    // `complete` ends the drag and returns the reordered places. It gets a copy because it changes
    // the array it is given.
    this.places.set(detail.complete([...this.places()]) as PlannedPlace[]);
    // Dropping a row where it was is no change, but it must not undo an earlier move.
    this.moved ||= detail.from !== detail.to;
  }

  protected remove(place: PlannedPlace): void {
    this.places.update((places) => places.filter((other) => other !== place));
    this.publish();
  }

  private publish(): void {
    this.store.setObject('day-plan-list', this.places());
  }
}
