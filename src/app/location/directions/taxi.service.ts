import { Injectable, inject } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { ColourTheme } from 'app/shared/colour-theme';
import { type Destination, whereIs } from './destination';

/** Opens the list of taxi apps that can drive the user to a place. */
@Injectable({ providedIn: 'root' })
export class TaxiService {
  private readonly feedback = inject(FeedbackService);

  /** Does nothing for a place without a location. */
  openModal(data: Destination, colourScheme?: ColourTheme | null): void {
    const routeTo = whereIs(data);
    if (!routeTo) return;
    void this.feedback.openModal('taxi-modal', { data, routeTo, colourScheme }, 'auto-height ios-slide-modal');
  }
}
