/*
 * Shows questions as expandable rows and narrows them down by a search term. The search field
 * writes to `term` once typing has paused for 500 ms; the `search` pipe then filters `faqs` anew,
 * and the rows are drawn from its result.
 */
import { Component, input, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import type { ExtraInfo } from 'app/api/models/page-sections';
import { ModalHeader } from '../modal-header/modal-header.component';
import { SharedModule } from '../shared.module';
import { EmptyStateComponent } from '../states/empty-state.component';
import { ExpandableItemComponent } from './expandable-item.component';

/** Frequently asked questions about a venue or an event, with their answers. */
@Component({
  selector: 'faq-modal',
  imports: [SharedModule, FormsModule, EmptyStateComponent, ExpandableItemComponent, ModalHeader],
  template: `
    <modal-header [title]="'COMMON.faq' | translate">
      <ion-toolbar class="field">
        <ion-searchbar
          autocorrect="on"
          [placeholder]="('COMMON.search' | translate | titleCase) + '...'"
          [debounce]="500"
          [(ngModel)]="term"
        />
      </ion-toolbar>
    </modal-header>
    <ion-content>
      @for (faq of faqs() | search: term(); track faq) {
        <expandable-item [title]="faq.title">{{ faq.content }}</expandable-item>
      } @empty {
        <empty-state icon="search-outline" />
      }
    </ion-content>
  `,
  styleUrl: '../lists/search-field.scss',
  styles: `
    expandable-item {
      margin: 0 var(--zelk-margin);
    }
  `,
})
export class FaqModalComponent {
  /**
   * Rows are tracked by the record object, so passing new copies of the same records rebuilds them
   * and closes those that were open. An empty list shows the same empty state as a search without
   * results.
   */
  readonly faqs = input<ExtraInfo[]>([]);

  protected readonly term = signal('');
}
