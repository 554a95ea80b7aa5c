/*
 * Draws one row of a section, either as a button with its own text or as a frame for projected
 * content. The icon's lightness is limited by colour scheme: a lightness of 0.8 becomes 0.6 on a
 * light page, and 0.3 becomes 0.7 on a dark one.
 */
import { Component, input } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/**
 * A row with an icon in the venue's colour. With a `label`, the row is a button; otherwise it wraps another control.
 */
@Component({
  selector: 'icon-row',
  imports: [SharedModule],
  template: `
    <ion-item [button]="!!label()" [detail]="false" lines="none">
      <ion-icon slot="start" [name]="icon()" aria-hidden="true" />
      @if (label()) {
        <ion-label class="ion-text-wrap">
          <h3>{{ label() }}</h3>
          @if (text()) {
            <p>{{ text() }}</p>
          }
        </ion-label>
      }
      <ng-content />
    </ion-item>
  `,
  styleUrl: './section-row.scss',
  styles: `
    :host {
      display: block;
    }

    ion-item {
      --min-height: 56px;
      --padding-top: 0;
      --padding-bottom: 0;
    }

    /* Keeps the venue's colour dark enough for a light page, and light enough for a dark one. */
    ion-icon {
      --colour: var(--venue, var(--ion-text-color));

      color: oklch(from var(--colour) min(l, 0.6) c h);

      @media (prefers-color-scheme: dark) {
        color: oklch(from var(--colour) max(l, 0.7) c h);
      }
    }
  `,
})
export class IconRow {
  readonly icon = input.required<string>();
  /**
   * An empty string counts as no label, so the row is then not a button.
   */
  readonly label = input<string>();
  /**
   * Shown only together with a `label`, as the line below it.
   */
  readonly text = input<string | null>();
}
