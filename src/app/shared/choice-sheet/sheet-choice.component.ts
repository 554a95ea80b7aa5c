import { Component, input } from '@angular/core';
import { SharedModule } from '../shared.module';

/** A choice in a `choice-sheet`, by its icon: a name or a drawing. */
@Component({
  selector: 'a[sheetChoice], button[sheetChoice]',
  imports: [SharedModule],
  template: `
    <ion-icon [icon]="sheetChoice()" aria-hidden="true" />
    <ng-content />
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      align-items: center;
      gap: var(--zelk-space-2);
      width: 80px;
      background: none;
      color: inherit;
      font: inherit;
      font-size: var(--zelk-text-small);
      text-decoration: none;
    }

    ion-icon {
      --colour: var(--choice-colour, var(--ion-color-secondary));

      box-sizing: border-box;
      width: 60px;
      height: 60px;
      padding: 17px;
      border-radius: 50%;
      background: color-mix(in srgb, var(--colour) 30%, transparent);
      /* Dark enough for a light sheet. */
      color: oklch(from var(--colour) min(l, 0.5) c h);
    }

    :host(:active) ion-icon {
      opacity: 0.6;
    }

    @media (prefers-color-scheme: dark) {
      ion-icon {
        color: oklch(from var(--colour) max(l, 0.8) c h);
      }
    }
  `,
})
export class SheetChoice {
  readonly sheetChoice = input.required<string>();
}
