import { Injectable, inject } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { wayBackTo } from 'app/shared/page/way-back';
import { SignInFirstService } from 'app/shared/sign-in-first.service';

/** Lets the user save a venue to one of their lists, from any screen. */
@Injectable({ providedIn: 'root' })
export class SaveToListService {
  private readonly feedback = inject(FeedbackService);
  private readonly signInFirst = inject(SignInFirstService);

  /** Opens the user's lists to choose from. A guest has to sign in first. */
  async save(venue: Entity): Promise<void> {
    if (!(await this.signInFirst.ask(undefined, wayBackTo(venue, 'list')))) return;
    await this.feedback.openModal('user-list-modal', { entity: venue }, 'large-overlay-modal');
  }
}
