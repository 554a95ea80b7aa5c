/*
 * Offers an event's tables for booking and sends the request for the one that the user picks. The
 * list comes from the store's current event if that is the same event, otherwise from the `tables`
 * input. The id in `requested` marks the chosen card and also blocks a second request while the
 * first one runs. The outcome of the request then decides whether the modal closes or lets the
 * user choose again.
 */
import { Component, DestroyRef, computed, inject, input, signal } from '@angular/core';
import type { AnyEvent } from 'app/api/models/any-event';
import type { BookableTable } from 'app/api/models/booking';
import type { PagedList } from 'app/api/models/paged-list';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { eventPath } from '../event/event-path';
import { TableCard } from './table-card.component';
import { TableRequestService } from './table-request.service';

/**
 * Lists the tables at an event. Closes after the user has requested a table or has cancelled. If the table is no longer
 * available, the modal stays open, so that the user can choose another table.
 */
@Component({
  selector: 'tables-modal',
  imports: [SharedModule, EmptyStateComponent, ModalHeader, TableCard],
  template: `
    <modal-header [title]="'EVENTS.tables' | translate" />
    <ion-content>
      @if (latest()?.items?.length) {
        <div class="page-column" staggered="categoryItem">
          @for (table of latest()!.items; track table.id) {
            <table-card [table]="table" [isRequested]="table.id === requested()" (book)="bookTable(table)" />
          }
        </div>
      } @else {
        <empty-state [message]="'EVENTS.TABLES.none' | translate" />
      }
    </ion-content>
  `,
})
export class TablesModalComponent {
  private readonly feedback = inject(FeedbackService);
  private readonly requests = inject(TableRequestService);
  private readonly signInFirst = inject(SignInFirstService);
  private readonly store = inject(StoreService);
  private readonly destroyRef = inject(DestroyRef);

  readonly tables = input<PagedList<BookableTable> | null>();
  readonly event = input.required<AnyEvent>();

  private readonly currentEvent = slot(this.store.object$('currentEvent'));
  /**
   * Prefers the store's copy, so the list follows changes to the current event while the modal is
   * open. The ids must match: with event 5 in the store and event 8 in the input, the `tables`
   * input is shown. Once the ids match, the store's value counts even if it is empty, and the
   * empty state appears.
   */
  protected readonly latest = computed(() => {
    const current = this.currentEvent();
    return current && current.id === this.event().id ? current.tables : this.tables();
  });

  /** The id of the table that the user is requesting. */
  protected readonly requested = signal<string | null>(null);

  /**
   * Runs the sign-in check before it marks the table, so a user who is stopped there finds no card
   * marked as requested.
   */
  protected async bookTable(table: BookableTable): Promise<void> {
    if (this.requested()) return;
    if (!this.signInFirst.check(undefined, eventPath(this.event(), 'tables'))) return;
    // Set before the `await`, so that a second tap during the request returns at the first line.
    this.requested.set(table.id!);
    const outcome = await this.requests.createTableBooking(table, this.event());
    // Clearing the id unlocks the list again. In the other case, the modal may have been dismissed
    // during the request, so `closeModal` is called only while this component still exists.
    if (outcome === 'gone') this.requested.set(null);
    else if (!this.destroyRef.destroyed) void this.feedback.closeModal();
  }
}
