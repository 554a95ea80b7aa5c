/*
 * Draws one button for each feature and emits the feature that was clicked; the parent decides
 * what happens then.
 */
import { Component, input, output } from '@angular/core';
import type { EventFeature } from 'app/api/models/page-sections';
import { SharedModule } from 'app/shared/shared.module';

/** What a venue is proud of, on cards; a single one gets the whole width. */
@Component({
  selector: 'entity-features-list',
  imports: [SharedModule],
  template: `
    @for (feature of features(); track $index) {
      <button class="shimmer" (click)="onFeatureSelected.emit(feature)">
        <img-fade
          [src]="feature.images?.[0] | s3Img: 'entities' : 400"
          fallback="assets/image/feature-placeholder.jpg"
        />
        <span class="picture-text">
          <strong>{{ feature.title }}</strong>
          <small>{{ feature.description }}</small>
        </span>
      </button>
    }
  `,
  styles: `
    button {
      width: 17rem;
      height: 10rem;

      &:only-child {
        width: 100%;
      }
    }
  `,
  host: { class: 'picture-row' },
})
export class EntityFeaturesListComponent {
  /**
   * Null, undefined and an empty list draw no buttons. Features are tracked by index, so they need
   * no id, and a reordered list reuses the buttons in place.
   */
  readonly features = input<EventFeature[] | null>();

  /**
   * Emits the very object from the list, not a copy.
   */
  readonly onFeatureSelected = output<EventFeature>();
}
