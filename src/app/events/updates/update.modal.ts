/*
 * Displays one update with its picture and reports to `UsageService` how it is used. Opening the
 * modal counts one view, and `count` can also record an action on the update.
 */
import { Component, type OnInit, inject, input } from '@angular/core';
import type { Update } from 'app/api/models/update';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { UsageService } from 'app/core/utils/usage.service';
import { SharedModule } from 'app/shared/shared.module';

/** Shows an update: a post by a venue, a promoter or an event. */
@Component({
  selector: 'update-modal',
  imports: [SharedModule],
  templateUrl: './update.modal.html',
  styleUrls: ['../../shared/modals/moment.scss', './update.modal.scss'],
})
export class UpdateModalComponent implements OnInit {
  private readonly usage = inject(UsageService);
  protected readonly feedback = inject(FeedbackService);

  readonly update = input<Update>();
  /** The full URL of the picture. */
  readonly image = input<string | null>();

  ngOnInit(): void {
    this.count('viewCount');
  }

  /**
   * Adds 1 to the given counter of this update. The `update` input is optional, so without an id
   * nothing is counted.
   */
  protected count(field: 'viewCount' | 'actionCount'): void {
    const id = this.update()?.id;
    if (id) this.usage.addCountToItem(id, field, 1, 'Update');
  }
}
