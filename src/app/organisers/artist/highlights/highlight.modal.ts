import { Component, input } from '@angular/core';
import type { Highlight } from 'app/api/models/media';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';

/** Plays the short videos of a group one after another. */
@Component({
  selector: 'highlight-modal',
  imports: [ModalHeader],
  template: `<modal-header [title]="highlight().title ?? ''" />`,
})
export class HighlightModalComponent {
  readonly highlight = input.required<Highlight>();
}
