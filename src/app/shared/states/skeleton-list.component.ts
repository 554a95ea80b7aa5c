import { Component } from '@angular/core';

/** Stands for a list while its first page loads. */
@Component({
  selector: 'skeleton-list',
  template: `
    @for (row of [1, 2, 3, 4, 5, 6, 7, 8]; track row) {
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
  host: { 'aria-hidden': 'true' },
})
export class SkeletonListComponent {}
