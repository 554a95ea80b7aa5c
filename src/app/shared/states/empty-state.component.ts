/*
 * Fills the space of an empty list with an icon or illustration, a message and an optional button.
 * With an icon, the text shows at once; with an illustration, it waits for `pictureReady`, so the
 * text doesn't appear before the picture is in view.
 */
import { Component, input, output, signal } from '@angular/core';
import { DeferLoadDirective } from '../directives/defer-load.directive';
import { SharedModule } from '../shared.module';

/** Shown in place of an empty list. */
@Component({
  selector: 'empty-state',
  imports: [SharedModule, DeferLoadDirective],
  template: `
    @if (icon()) {
      <ion-icon [name]="icon()" color="primary" aria-hidden="true" />
    } @else {
      <!-- (deferLoad) emits when the illustration comes into view, and again when it has loaded. -->
      <img-fade
        [src]="src() ?? ('empty' | placeholderImg)"
        [style.width]="width()"
        (deferLoad)="pictureReady.set(true)"
      />
    }
    @if (icon() || pictureReady()) {
      <p class="fadeHideShow">{{ message() ?? ('COMMON.emptyState' | translate) }}</p>
      @if (buttonText()) {
        <ion-button shape="round" (click)="emptyStateEvent.emit()">{{ buttonText() }}</ion-button>
      }
    }
  `,
  styleUrl: './empty-state.component.scss',
  host: { class: 'centered-look fadeHideShow' },
})
export class EmptyStateComponent {
  /**
   * Without a message, the translated default appears. An empty string counts as a message.
   */
  readonly message = input<string>();
  /** An illustration: `[src]="'booking' | placeholderImg"`. */
  readonly src = input<string>();
  readonly width = input('10rem');
  /** An icon in place of the illustration. */
  readonly icon = input<string>();
  readonly buttonText = input<string | null>();

  readonly emptyStateEvent = output();

  /**
   * Never returns to false, so the second `deferLoad` event changes nothing.
   */
  protected readonly pictureReady = signal(false);
}
