/*
 * Toggles one signal on each click that reaches the host element, including clicks that bubble up
 * from the button, which has no handler of its own.
 */
import { Component, input, signal } from '@angular/core';
import { SharedModule } from '../shared.module';

/**
 * A title that shows or hides its content on a tap:
 * `<expandable-item title="Parking">Behind the house</expandable-item>`.
 */
@Component({
  selector: 'expandable-item',
  imports: [SharedModule],
  template: `
    <button type="button" [attr.aria-expanded]="open()">
      {{ title() }}
      <ion-icon [name]="open() ? 'remove-outline' : 'add-outline'" aria-hidden="true" />
    </button>
    <div class="body" [inert]="!open()">
      <div><ng-content /></div>
    </div>
  `,
  styleUrl: './expandable-item.component.scss',
  host: { '[class.open]': 'open()', '(click)': 'open.set(!open())' },
})
export class ExpandableItemComponent {
  readonly title = input<string | null>();

  /**
   * Drives the host class, `aria-expanded`, the icon and `inert`, which keeps links in the hidden
   * content out of reach of the keyboard.
   */
  protected readonly open = signal(false);
}
