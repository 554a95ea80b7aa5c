import { Injectable, inject } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { ColourTheme } from 'app/shared/colour-theme';
import { type Destination, whereIs } from './destination';
import { directionLinks } from './direction-links';

/** Opens the list of map apps that can show the way to a place. */
@Injectable({ providedIn: 'root' })
export class DirectionsService {
  private readonly feedback = inject(FeedbackService);

  /** Does nothing for a place without a location. */
  openDirectionsModal(data: Destination, colourScheme?: ColourTheme | null): void {
    const location = whereIs(data);
    if (!location) return;
    const properties = { apps: directionLinks(location), data, colourScheme };
    void this.feedback.openModal('directions', properties, 'auto-height ios-slide-modal');
  }
}
