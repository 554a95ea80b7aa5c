import { Component, booleanAttribute, input } from '@angular/core';

/** A placeholder for a list whose first page is loading. */
@Component({
  selector: 'skeleton-list',
  template: `
    @for (row of [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12]; track row) {
      <div class="row">
        <div class="picture shimmer"></div>
        <div class="lines">
          <div class="shimmer"></div>
          <div class="shimmer"></div>
        </div>
      </div>
    }
  `,
  styleUrl: './skeleton-list.component.scss',
  host: { 'aria-hidden': 'true', '[class.round]': 'round()' },
})
export class SkeletonListComponent {
  /** Whether the rows have round pictures, which are smaller than the square ones. */
  readonly round = input(false, { transform: booleanAttribute });
}
