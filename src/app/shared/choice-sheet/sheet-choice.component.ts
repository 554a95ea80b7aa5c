/*
 * Draws a link or button as a round icon above its label. The component sits on the native element
 * itself, so clicks and link addresses stay with the host. The circle takes its colour from
 * `--choice-colour`, which the surrounding sheet sets, and falls back to the secondary colour. The
 * icon's lightness is capped at 0.5 in light mode and raised to at least 0.85 in dark mode.
 */
import { Component, input } from '@angular/core';
import { SharedModule } from '../shared.module';

/** A round button in a `choice-sheet`. `sheetChoice` is its icon: a name or a `drawnIcon`. */
@Component({
  selector: 'a[sheetChoice], button[sheetChoice]',
  imports: [SharedModule],
  template: `
    <span><ion-icon [icon]="sheetChoice()" aria-hidden="true" /></span>
    <ng-content />
  `,
  styles: `
    :host {
      display: flex;
      flex: 0 1 80px;
      flex-direction: column;
      align-items: center;
      gap: var(--zelk-space-2);
      padding: 0;
      color: inherit;
      font: inherit;
      font-size: min(var(--zelk-text-small), 4.2vw); /* larger labels would overlap */
      text-align: center;
      text-decoration: none;
    }

    span {
      --colour: var(--choice-colour, var(--ion-color-secondary));
      /* Dark enough to be legible on a light sheet. */
      --readable: oklch(from var(--colour) min(l, 0.5) c h);

      display: grid;
      place-items: center;
      width: 60px;
      height: 60px;
      border-radius: 50%;
      background: color-mix(in srgb, var(--colour) 30%, transparent);
      color: var(--readable);
      font-size: 30px;
      transition: opacity var(--zelk-quick);
    }

    :host(:active) {
      opacity: 1;

      span {
        opacity: 0.6;
      }
    }

    @media (prefers-color-scheme: dark) {
      span {
        --readable: oklch(from var(--colour) max(l, 0.85) c h);

        background: color-mix(in srgb, var(--readable) 30%, transparent);
      }
    }
  `,
})
export class SheetChoice {
  /**
   * The attribute both selects the component and passes the icon. Screen readers skip the icon, so
   * the projected label has to name the button.
   */
  readonly sheetChoice = input.required<string>();
}
