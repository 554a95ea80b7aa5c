import { Component, inject, input } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { ColourTheme } from '../colour-theme';
import { SwipeDirective } from '../gestures/swipe.directive';
import { ModalHeader } from '../modal-header/modal-header.component';

/**
 * A sheet with a row of round buttons in a venue's colour:
 * `<choice-sheet title="Contact"><button sheetChoice="call">Call</button></choice-sheet>`.
 * An `address-line` in the content is shown above the row. A swipe down closes the sheet.
 */
@Component({
  selector: 'choice-sheet',
  imports: [ModalHeader, SwipeDirective],
  template: `
    <div (swipeDown)="feedback.closeModal()">
      <modal-header [title]="title()" />
      <ng-content select="address-line" />
      <div class="choices" [style.--choice-colour]="colourScheme()?.primary">
        <ng-content />
      </div>
    </div>
  `,
  styles: `
    .choices {
      display: flex;
      justify-content: center;
      gap: var(--zelk-space-2);
      padding: var(--zelk-space-4) var(--zelk-space-4) var(--zelk-space-8);
    }
  `,
})
export class ChoiceSheet {
  protected readonly feedback = inject(FeedbackService);

  readonly title = input.required<string>();
  readonly colourScheme = input<ColourTheme | null>();
}
