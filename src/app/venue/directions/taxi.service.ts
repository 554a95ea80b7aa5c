import { Injectable, inject } from '@angular/core';
import { UtilsService } from 'app/core/utils/utils.service';
import type { ColourTheme } from 'app/shared/colour-theme';
import { type Destination, whereIs } from './destination';

/** Orders a ride to a place. */
@Injectable({ providedIn: 'root' })
export class TaxiService {
  private readonly utils = inject(UtilsService);

  /** Does nothing for a place that is nowhere on the map. */
  openModal(data: Destination, colourScheme?: ColourTheme | null): void {
    const routeTo = whereIs(data);
    if (!routeTo) return;
    void this.utils.openModal('taxi-modal', { data, routeTo, colourScheme }, 'auto-height ios-slide-modal');
  }
}
