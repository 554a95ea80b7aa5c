/*
 * Sorts the groups of videos, shows a button for each and opens the modal for the one that is
 * tapped. A group without videos still gets its button, but tapping it opens no modal.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { Highlight } from 'app/api/models/media';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { HighlightButton } from './highlight-button.component';
import { videosOf } from './highlight-videos';

/** The groups of an artist's short videos, a round button for each. */
@Component({
  selector: 'highlight-buttons',
  imports: [HighlightButton],
  template: `
    <div class="picture-row">
      @for (highlight of ordered(); track $index) {
        <highlight-button [highlight]="highlight" (highlightEvent)="openHighlight($event)" />
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }

    .picture-row {
      justify-content: safe center;
    }
  `,
})
export class HighlightButtons {
  private readonly feedback = inject(FeedbackService);

  readonly highlights = input.required<Highlight[]>();

  /**
   * toSorted returns a copy, so the array that belongs to the parent stays as it is. A missing
   * order counts as 0, and groups with the same order keep their given sequence: orders 2, none
   * and 1 become none, 1 and 2.
   */
  protected readonly ordered = computed(() =>
    this.highlights().toSorted((one, other) => (one.order ?? 0) - (other.order ?? 0)),
  );

  protected openHighlight(highlight: Highlight): void {
    if (videosOf(highlight).length) void this.feedback.openModal('highlight-modal', { highlight }, 'image-modal');
  }
}
