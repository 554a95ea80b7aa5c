/*
 * Draws ten empty spans as decoration, hidden from screen readers.
 */
import { Component } from '@angular/core';

/** Squares that rise slowly behind a ticket. */
@Component({
  selector: 'striped-text-animation',
  template: `
    @for (square of squares; track $index) {
      <span></span>
    }
  `,
  styleUrl: './striped-text-animation.component.scss',
  host: { 'aria-hidden': 'true' },
})
export class StripedTextAnimationComponent {
  /**
   * The entries are undefined, so the template tracks them by index.
   */
  protected readonly squares = Array(10);
}
