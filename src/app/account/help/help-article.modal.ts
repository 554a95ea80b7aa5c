/*
 * Shows the title and text of one article in a modal with a header. The content is inserted as
 * plain text, so markup in it would appear literally, while the pre-wrap style keeps its line
 * breaks. An article without content shows just its title.
 */
import { Component, input } from '@angular/core';
import type { HelpArticle } from 'app/api/models/help-topic';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

/** Shows a help article. */
@Component({
  selector: 'help-article-modal',
  imports: [SharedModule, ModalHeader],
  template: `
    <modal-header icon="arrow-down" />
    <ion-content>
      <article>
        <h1>{{ article().title }}</h1>
        @if (article().content) {
          <p>{{ article().content }}</p>
        }
      </article>
    </ion-content>
  `,
  styles: `
    article {
      padding: var(--zelk-space-2) max(var(--zelk-space-6), 50% - 320px) var(--zelk-space-12);
      overflow-wrap: break-word;
    }

    h1 {
      margin: 0 0 var(--zelk-space-4);
      font-size: var(--zelk-title);
      font-weight: 700;
      letter-spacing: -0.02em;
      text-wrap: balance;
    }

    p {
      margin: 0;
      font-size: 1.0625rem;
      line-height: 1.6;
      white-space: pre-wrap;
    }
  `,
})
export class HelpArticleModalComponent {
  /**
   * Has to be set by whoever opens the modal; the help section page passes it under this name.
   */
  readonly article = input.required<HelpArticle>();
}
