/*
 * Shows a link for each document that has a URL, and leaves out the whole section if there is
 * none.
 */
import { Component, computed, input } from '@angular/core';
import type { UserEventDocument } from 'app/api/models/user-event';
import { LinkRow } from 'app/shared/lists/link-row.component';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';

/** The documents that the organisers have sent to the user. */
@Component({
  selector: 'event-documents',
  imports: [SharedModule, LinkRow, ZelkSectionComponent],
  template: `
    @if (toOpen().length) {
      <zelk-section [title]="'PROFILE.MY-EVENTS.documents' | translate">
        <ng-template>
          @for (document of toOpen(); track $index) {
            <link-row
              icon="document-text-outline"
              [label]="document.title"
              [text]="document.type | titleCase"
              [browserModelLink]="document.url!"
            />
          }
        </ng-template>
      </zelk-section>
    }
  `,
})
export class EventDocuments {
  readonly documents = input<UserEventDocument[] | null>();

  /**
   * Drops documents without a URL, which is why the template may use document.url! in its links.
   * Of two documents, one with a null URL, one row remains. A missing list counts as empty.
   */
  protected readonly toOpen = computed(() => this.documents()?.filter(({ url }) => url) ?? []);
}
