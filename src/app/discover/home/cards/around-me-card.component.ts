import { Component } from '@angular/core';
import { TranslatePipe } from 'app/core/language/translate.pipe';

/** The button with a map, which opens the venues around the user. The page handles the tap. */
@Component({
  selector: 'around-me-card',
  imports: [TranslatePipe],
  template: `
    <button type="button" class="raised">
      <picture>
        <source media="(prefers-color-scheme: dark)" srcset="assets/image/map-wide-dark.png" />
        <img src="assets/image/map-wide.png" alt="" />
      </picture>
      {{ 'LOCATION.aroundMe' | translate }}
    </button>
  `,
  styleUrl: './picture-button.scss',
  styles: `
    button {
      gap: var(--zelk-space-3);
      width: 100%;
    }

    picture {
      width: 100%;
      aspect-ratio: 895 / 350;
    }
  `,
})
export class AroundMeCardComponent {}
