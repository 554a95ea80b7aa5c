import { Component, input, output } from '@angular/core';
import type { EventFeature } from 'app/api/models/page-sections';
import { SharedModule } from '../shared.module';

/** What a venue or an event is proud of, on cards; a single one gets the whole width. */
@Component({
  selector: 'entity-features-list, event-features-list',
  imports: [SharedModule],
  template: `
    @for (feature of features(); track $index) {
      <button class="shimmer" (click)="onFeatureSelected.emit(feature)">
        <img-fade [src]="feature.images?.[0] | s3Img: folder() : 400" fallback="assets/image/feature-placeholder.jpg" />
        <span class="picture-text">
          <strong>{{ feature.title }}</strong>
          <small>{{ feature.description }}</small>
        </span>
      </button>
    }
  `,
  host: { class: 'picture-row' },
})
export class FeaturesListComponent {
  readonly features = input<EventFeature[] | null>();
  /** Where their pictures are stored. */
  readonly folder = input<'entities' | 'events'>('entities');

  readonly onFeatureSelected = output<EventFeature>();
}
