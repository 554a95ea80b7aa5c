/*
 * Shows the hosts' instructions, shortened by read-more with a limit of 200, and below them the
 * hashtags and Instagram tags to copy.
 */
import { Component, input } from '@angular/core';
import type { InfluencerInfo } from 'app/api/models/event';
import { ReadMoreComponent } from 'app/shared/page/read-more.component';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { TagsToCopy } from './tags-to-copy.component';

/** What the hosts ask of their guests: how to tell others of the event. */
@Component({
  selector: 'hosts-wishes',
  imports: [ReadMoreComponent, TagsToCopy, ZelkSectionComponent],
  template: `
    @if (wishes()?.details; as details) {
      <zelk-section title="Activation Details" padding>
        <ng-template><read-more [content]="details" [limit]="200" /></ng-template>
      </zelk-section>
    }
    <tags-to-copy title="Hashtags" sign="#" [tags]="wishes()?.hashtags" />
    <tags-to-copy title="Instagram Tags" sign="@" [tags]="wishes()?.tags" />
  `,
})
export class HostsWishes {
  /**
   * May be null or not set at all. The section with the details is then left out, and both lists
   * of tags are given undefined.
   */
  readonly wishes = input<InfluencerInfo | null>();
}
