/*
 * Lists the articles of the topic that was selected on the main help page, and opens a tapped
 * article in a modal. The topic comes from the shared HelpService instead of the URL, so it has to
 * be selected before this page opens.
 */
import { Component, computed, inject } from '@angular/core';
import type { HelpArticle } from 'app/api/models/help-topic';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LargeTitle } from 'app/shared/page/large-title.component';
import { SharedModule } from 'app/shared/shared.module';
import { HelpService, inOrder } from './help.service';

/** The articles of a help topic. */
@Component({
  selector: 'help',
  imports: [SharedModule, LargeTitle],
  template: `
    <ion-header translucent>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-back-button defaultHref="/help" /></ion-buttons>
        <ion-title>{{ topic()?.title }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content fullscreen>
      <large-title>{{ topic()?.title }}</large-title>
      @for (article of articles(); track article) {
        <ion-item button detail (click)="selectArticle(article)">
          <ion-label class="ion-text-wrap">{{ article.title }}</ion-label>
        </ion-item>
      }
    </ion-content>
  `,
  styleUrl: '../../shared/page/large-title.scss',
  styles: `
    ion-item {
      --min-height: 56px;
      --padding-start: var(--zelk-margin);
      --inner-padding-end: var(--zelk-margin);

      font-size: var(--zelk-text);
    }
  `,
})
export class HelpSectionPage {
  private readonly feedback = inject(FeedbackService);

  /**
   * This is the service's own signal, not a copy, so the title and the articles follow each new
   * selection.
   */
  protected readonly topic = inject(HelpService).section;
  /**
   * Without a topic or its sections this is an empty list. Articles without an index count as 0.
   */
  protected readonly articles = computed(() => inOrder(this.topic()?.sections));

  protected selectArticle(article: HelpArticle): void {
    void this.feedback.openModal('help-article-modal', { article }, 'large-overlay-modal');
  }
}
