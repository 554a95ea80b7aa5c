import { Component, input } from '@angular/core';
import type { HelpArticle } from 'app/api/models/help-topic';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

@Component({
  selector: 'help-article-modal',
  imports: [SharedModule, ModalHeader],
  template: `<modal-header title="Help" />`,
})
export class HelpArticleModalComponent {
  readonly article = input.required<HelpArticle>();
}
