/*
 * Shows the first few updates from a list that the parent passes in, and nothing while that list
 * is missing or empty. A tap on a row opens that update, and the section's button leads to the
 * page with all updates of the event.
 */
import { Component, computed, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { EventType } from 'app/api/enums/app-enums';
import type { PagedList } from 'app/api/models/paged-list';
import type { Update } from 'app/api/models/update';
import { PushUpdateService } from 'app/events/updates/push-update.service';
import type { OwnEvent } from 'app/my-events/own-event';
import { LinkRow } from 'app/shared/lists/link-row.component';
import { pictureAddress } from 'app/shared/media/media-address';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';

const mostShown = 3;

/** The latest updates about an event, sent by its organisers. */
@Component({
  selector: 'event-news',
  imports: [SharedModule, LinkRow, ZelkSectionComponent],
  template: `
    @if (updates()?.items?.length) {
      <zelk-section [title]="'COMMON.notifications' | translate | titleCase" seeAllBtn (onSeeAll)="goToUpdates()">
        <ng-template>
          @for (update of latest(); track update.id) {
            <link-row
              icon="megaphone-outline"
              [label]="update.createdAt | dateText: 'D MMMM - h:mmA'"
              [text]="update.content | truncate: [150]"
              (click)="viewUpdate(update)"
            />
          }
        </ng-template>
      </zelk-section>
    }
  `,
})
export class EventNews {
  private readonly navigation = inject(NavController);
  private readonly opener = inject(PushUpdateService);

  readonly event = input.required<OwnEvent['event']>();
  /** The updates about the event, the latest first. */
  readonly updates = input<PagedList<Update> | null>();

  /**
   * Takes the first three as they come and doesn't sort, so the list has to arrive with the latest
   * first. Of five updates, the last two are left out.
   */
  protected readonly latest = computed(() => this.updates()?.items.slice(0, mostShown));

  protected viewUpdate(update: Update): void {
    const { images, imagePrefixType = 'events' } = this.event();
    // An update is opened with the first picture of its event, if there is one.
    this.opener.openUpdate(update, pictureAddress(images?.[0], imagePrefixType, 400));
  }

  protected goToUpdates(): void {
    const { id, type } = this.event();
    // The kind and the id form one part of the URL: a repeating event with the id 42 gives
    // repeat-event-42, any other gives event-42.
    const kind = type === EventType.REPEAT ? 'repeat-event' : 'event';
    void this.navigation.navigateForward(['/updates', `${kind}-${id}`]);
  }
}
