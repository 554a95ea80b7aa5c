import { Component, inject, input } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { UpdateContent } from 'app/core/utils/update-prompt.service';
import { SharedModule } from '../shared.module';

/**
 * Announces a newer version of the app, with the operator's text if there is one. Closes with true to open the app
 * store.
 */
@Component({
  selector: 'zelk-update-notification-modal',
  imports: [SharedModule],
  templateUrl: './app-update.modal.html',
  styleUrl: './app-update.modal.scss',
})
export class ZelkUpdateNotificationModal {
  declare readonly answer: boolean;

  private readonly feedback = inject(FeedbackService);

  readonly version = input<string>();
  readonly updateContent = input<UpdateContent | null>(null);

  protected update(): void {
    void this.feedback.closeModal(true);
  }
}
