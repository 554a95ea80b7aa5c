/*
 * Draws a music service's button, records each tap and passes it on through `open`. It opens
 * nothing itself: the component around it decides where the tap leads, and sets the colour through
 * the CSS variable `--service`.
 */
import { Component, inject, input, output } from '@angular/core';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { drawnIcon } from 'app/shared/drawn-icon';
import { SharedModule } from 'app/shared/shared.module';

/** The look that the buttons of the music services share: a pill in the service's colour. */
@Component({
  selector: 'music-button',
  imports: [SharedModule],
  template: `
    <ion-button fill="outline" shape="round" [attr.aria-label]="text() ? null : name()" (click)="tap()">
      <ion-icon [slot]="text() ? 'start' : 'icon-only'" [src]="icon()" aria-hidden="true" />
      {{ text() }}
    </ion-button>
  `,
  styles: `
    ion-button {
      --color: var(--ion-text-color);
      --border-color: var(--service);
      --background-activated: var(--service);
      --background-activated-opacity: 1;
      --color-activated: var(--on-service, #fff);

      min-width: max(44px, 2.75rem);
      min-height: max(44px, 2.75rem);
      margin: 0;
    }

    // Only the icon has the service's colour. Text would be hard to read in it.
    ion-button:not(.ion-activated) ion-icon {
      color: var(--service);
    }

    [slot='icon-only'] {
      font-size: max(24px, 1.5rem);
    }
  `,
})
export class MusicButton {
  private readonly analytics = inject(AnalyticsService);

  readonly name = input.required<string>();
  /** The service's name in the analytics. */
  readonly provider = input.required<string>();
  readonly icon = input.required({ transform: drawnIcon });
  /**
   * Without text, the button shows a larger icon and takes `name` as its label for screen readers,
   * because the icon itself is hidden from them.
   */
  readonly text = input<string | null>();

  readonly open = output();

  protected tap(): void {
    // Counts the tap before it is known whether an app, a web page or a toast follows.
    this.analytics.trackEvent('Music App Opened', { provider: this.provider() });
    this.open.emit();
  }
}
