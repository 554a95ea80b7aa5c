import { Component, computed, inject, input, output } from '@angular/core';
import type { BookableTable } from 'app/api/models/booking';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SharedModule } from 'app/shared/shared.module';
import { tablesLeft } from './tables-left';

/** A table at an event: what it includes, and how many are left. */
@Component({
  selector: 'table-card',
  imports: [SharedModule],
  templateUrl: './table-card.component.html',
  styleUrl: './table-card.component.scss',
  host: { class: 'raised' },
})
export class TableCard {
  private readonly feedback = inject(FeedbackService);

  readonly table = input.required<BookableTable>();
  /** Whether the user is requesting this table at the moment. */
  readonly isRequested = input(false);

  readonly book = output();

  protected readonly left = computed(() => tablesLeft(this.table()));

  protected openDisclaimer(disclaimer: string): void {
    void this.feedback.showAlert(translate('EVENTS.TABLES.disclaimer'), disclaimer);
  }
}
