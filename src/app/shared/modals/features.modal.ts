/*
 * Lists the titles of the features in one record, each with the drawing that `featureIcon` picks
 * for it, under the record's own title. It only displays: tapping a row does nothing.
 */
import { Component, input } from '@angular/core';
import type { PageContent } from 'app/api/models/page-sections';
import { ModalHeader } from '../modal-header/modal-header.component';
import { SharedModule } from '../shared.module';
import { EmptyStateComponent } from '../states/empty-state.component';
import { featureIcon } from './feature-icon';

/** Lists the features of a venue or an event, such as Wi-Fi, parking or music. */
@Component({
  selector: 'features-modal',
  imports: [SharedModule, EmptyStateComponent, ModalHeader],
  template: `
    <modal-header [title]="parent().title" />
    <ion-content>
      <ion-list lines="none">
        @for (feature of parent().features; track feature) {
          <ion-item>
            <ion-label>{{ feature.title }}</ion-label>
            @if (icon(feature); as drawing) {
              <ion-icon slot="end" [src]="drawing" aria-hidden="true" />
            }
          </ion-item>
        } @empty {
          <empty-state />
        }
      </ion-list>
    </ion-content>
  `,
})
export class FeaturesModalComponent {
  /**
   * Has to be set by whoever opens the modal, since the template reads it without a fallback.
   * Missing or empty `features` lead to the empty state.
   */
  readonly parent = input.required<PageContent & { title?: string | null }>();

  /**
   * Makes the imported function callable from the template. A null result leaves the row without
   * an icon.
   */
  protected readonly icon = featureIcon;
}
