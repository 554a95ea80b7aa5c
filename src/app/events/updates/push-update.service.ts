import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getUpdateQuery } from 'app/api/documents/updates';
import { orNull } from 'app/api/error-type';
import type { Update } from 'app/api/models/update';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { pictureAddress } from 'app/shared/media/media-address';

/** Loads and opens the update (a post by a venue, promoter or event) that a push notification is about. */
@Injectable({ providedIn: 'root' })
export class PushUpdateService extends ApiService {
  private readonly feedback = inject(FeedbackService);

  async getUpdate(id: string): Promise<Update | null> {
    return orNull(await this.ask(getUpdateQuery, { id }, 'guest'));
  }

  async viewUpdate(id: string): Promise<void> {
    const update = await this.getUpdate(id);
    if (update) this.openUpdate(update);
  }

  /** Opens an update. `parentImage` is shown if the update has no picture of its own. */
  openUpdate(update: Update, parentImage?: string | null): void {
    const image = pictureAddress(update.images?.[0], 'update', 400) ?? parentImage;
    void this.feedback.openModal('update-modal', { update, image }, 'datetime-modal');
  }
}
