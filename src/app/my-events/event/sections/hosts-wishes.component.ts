/*
 * Shows a text, hashtags and account tags from one input, either openly or inside a collapsed
 * element that the user opens. Both branches render the same inner template, so a section added
 * there appears in both. The title moves with the state: it is in the summary when folded, and
 * otherwise on the section with the text, so it is never shown twice. When there is nothing to
 * show, the second branch is taken and its parts stay empty.
 */
import { Component, computed, input } from '@angular/core';
import type { InfluencerInfo } from 'app/api/models/event';
import { translate } from 'app/core/language/texts';
import { ReadMoreComponent } from 'app/shared/page/read-more.component';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';
import { TagsToCopy } from './tags-to-copy.component';

/** The hosts' wishes for posts about the event: a text, hashtags and accounts to tag. */
@Component({
  selector: 'hosts-wishes',
  imports: [SharedModule, ReadMoreComponent, TagsToCopy, ZelkSectionComponent],
  template: `
    @if (isFolded() && hasAny()) {
      <details>
        <summary>
          <h2 class="section-title">{{ title() }}</h2>
          <ion-icon name="chevron-down" aria-hidden="true" />
        </summary>
        <ng-container [ngTemplateOutlet]="all" />
      </details>
    } @else {
      <ng-container [ngTemplateOutlet]="all" />
    }

    <ng-template #all>
      @if (wishes()?.details; as details) {
        <zelk-section padding [title]="isFolded() ? null : title()" [classes]="{ 'pt-0': isFolded() }">
          <ng-template><read-more [content]="details" [limit]="200" /></ng-template>
        </zelk-section>
      }
      <tags-to-copy [title]="'PROFILE.MY-EVENTS.hashtags' | translate" sign="#" [tags]="wishes()?.hashtags" />
      <tags-to-copy [title]="'PROFILE.MY-EVENTS.instagramTags' | translate" sign="@" [tags]="wishes()?.tags" />
    </ng-template>
  `,
  styles: `
    summary {
      display: flex;
      align-items: center;
      justify-content: space-between;
      padding: var(--zelk-space-4) var(--zelk-margin);
      cursor: pointer;
    }

    summary::-webkit-details-marker {
      display: none;
    }

    h2 {
      margin: 0;
    }

    ion-icon {
      font-size: 20px;
    }

    [open] ion-icon {
      rotate: 180deg;
    }
  `,
})
export class HostsWishes {
  /**
   * Null and undefined both count as no wishes.
   */
  readonly wishes = input<InfluencerInfo | null>();
  /** Whether only the title is visible until the user taps it. */
  readonly isFolded = input(false);

  protected readonly title = computed(() => translate('PROFILE.MY-EVENTS.activationDetails'));
  /**
   * Needed only for the folded state, where the summary would otherwise appear with nothing to
   * unfold. Empty texts and empty lists don't count: details of '' with hashtags of [] give false,
   * while a single hashtag is enough for true.
   */
  protected readonly hasAny = computed(() => {
    const { details, hashtags, tags } = this.wishes() ?? {};
    return !!(details || hashtags?.length || tags?.length);
  });
}
