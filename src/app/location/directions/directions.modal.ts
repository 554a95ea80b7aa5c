/*
 * Shows a sheet with the address of a destination and one link for each map app. The links arrive
 * ready-made, so this component does no work with coordinates. A tap follows the link in a new
 * tab, and the click handler merely records which app was chosen.
 */
import { Component, inject, input } from '@angular/core';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { ChoiceSheet } from 'app/shared/choice-sheet/choice-sheet.component';
import { SheetChoice } from 'app/shared/choice-sheet/sheet-choice.component';
import type { ColourTheme } from 'app/shared/colour-theme';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { AddressLine } from './address-line.component';
import type { Destination } from './destination';
import type { DirectionLink } from './direction-links';

/** Lists the map apps that can show the way to a place. */
@TrackViewEnter('DirectionsComponent')
@Component({
  selector: 'directions',
  imports: [SharedModule, AddressLine, ChoiceSheet, SheetChoice],
  template: `
    <choice-sheet [title]="'COMMON.directions' | translate | titleCase" [colourScheme]="colourScheme()">
      <address-line [place]="data()" />
      @for (app of apps(); track app.name) {
        <a [sheetChoice]="app.icon" [href]="app.resultLink" target="_blank" rel="noopener" (click)="select(app)">
          {{ app.name }}
        </a>
      }
    </choice-sheet>
  `,
})
export class DirectionsComponent {
  private readonly analytics = inject(AnalyticsService);

  /**
   * Must lead to the same place as `data`, from which only the address line is filled. Nothing
   * here compares the two.
   */
  readonly apps = input.required<DirectionLink[]>();
  readonly data = input.required<Destination>();
  readonly colourScheme = input<ColourTheme | null>();

  /**
   * Doesn't prevent the default action, so the browser opens the link whatever happens to the
   * analytics event.
   */
  protected select({ name }: DirectionLink): void {
    this.analytics.trackEvent('App Feature Used', { feature: 'Get Directions', provider: name });
  }
}
