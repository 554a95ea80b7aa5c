/*
 * Draws a row of feature cards and leads from them to the modal of a single feature. A tap on a
 * card opens that modal directly. With two or more features, the section's button opens a list
 * first, and the feature picked there goes through the same method as a tapped card. The folder
 * input decides where pictures come from and also which title and modal are used, so it has to fit
 * the features passed in.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { EventFeature } from 'app/api/models/page-sections';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { environment } from 'environments/environment';
import { ZelkSectionComponent } from '../page/zelk-section.component';
import { SharedModule } from '../shared.module';

/**
 * Shows the special features of a venue or an event as cards, such as a private room or a cocktail class. A single
 * card takes the whole width. A tap opens the feature's modal.
 */
@Component({
  selector: 'entity-features-list, event-features-list',
  imports: [SharedModule, ZelkSectionComponent],
  template: `
    @if (features()?.length; as count) {
      <zelk-section [title]="'ENTITY.featuresTitle' | translate" [seeAllBtn]="count > 1" (onSeeAll)="openList()">
        <ng-template>
          <div class="picture-row">
            @for (feature of features(); track $index) {
              <button class="shimmer" (click)="openFeature(feature)">
                <img-fade
                  [src]="feature.images?.[0] | s3Img: folder() : 400"
                  fallback="assets/image/feature-placeholder.jpg"
                />
                <span class="picture-text">
                  <strong>{{ feature.title }}</strong>
                  <small>{{ feature.description }}</small>
                </span>
              </button>
            }
          </div>
        </ng-template>
      </zelk-section>
    }
  `,
})
export class FeaturesListComponent {
  private readonly feedback = inject(FeedbackService);

  readonly features = input<EventFeature[] | null>();
  /** The storage folder of the features' pictures. */
  readonly folder = input<'entities' | 'events'>('entities');

  private readonly isOfEvent = computed(() => this.folder() === 'events');

  protected async openList(): Promise<void> {
    // `as const` keeps literal types such as 'SMALL' and 'description' instead of widening them to
    // string. For events, the image prefix is the storage URL followed by "events/800/".
    const properties = {
      list: this.features(),
      imagePrefix: `${environment.aws.s3Url}${this.folder()}/800/`,
      contentField: 'description',
      title: translate(this.isOfEvent() ? 'EVENTS.features' : 'ENTITY.featuresTitle'),
      size: 'SMALL',
    } as const;
    const chosen = await this.feedback.openModal('list-modal', properties, 'large-overlay-modal');
    // The list has to close before its result is known. Without a result, no second modal opens.
    if (chosen) this.openFeature(chosen);
  }

  protected openFeature(feature: EventFeature): void {
    // Both names are selectors of FeatureModalComponent, and the properties passed below match its
    // inputs `feature` and `folder`, so these have to change together.
    const sheet = this.isOfEvent() ? 'event-feature-modal' : 'entity-feature-modal';
    void this.feedback.openModal(sheet, { feature, folder: this.folder() });
  }
}
