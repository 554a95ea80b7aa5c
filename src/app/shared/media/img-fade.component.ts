import { Component, booleanAttribute, computed, input, linkedSignal, output } from '@angular/core';
import { isDarkMode } from 'app/core/device/color-scheme';
import { seenSince } from '../visibility';
import { ImgCacheComponent } from './img-cache.component';
import { whenFound } from './lost-picture';

/**
 * A picture that loads when it scrolls into view, and then fades in. A new `src` loads in the same way. The picture
 * fills its box. If the page sets no height, the box has the format 4:3.
 */
@Component({
  selector: 'img-fade',
  imports: [ImgCacheComponent],
  template: `
    @if (inView()) {
      @if (cache()) {
        <img-cache [src]="src()" [fallback]="fallback()" [alt]="alt()" [style]="imgStyles()" (loaded)="show()" />
      } @else if (address()) {
        <img
          [src]="address()"
          [alt]="alt()"
          [style]="imgStyles()"
          decoding="async"
          (load)="show()"
          (error)="failed.set(true)"
        />
      }
    }
  `,
  styleUrl: './img-fade.component.scss',
  host: { '[class.loaded]': 'loaded()', '[class.slow]': 'slowAnimate()', '[class.still]': 'cache() && !animate()' },
})
export class ImgFadeComponent {
  readonly src = input<string | null>();
  readonly alt = input('');
  /** Shown in place of a picture that can't be loaded. */
  readonly fallback = input<string | null>(
    isDarkMode() ? 'assets/image/not-found-dark.png' : 'assets/image/not-found.png',
  );
  /** Whether to load the picture at once, even out of view. */
  readonly skipIO = input(false, { transform: booleanAttribute });
  readonly slowAnimate = input(false, { transform: booleanAttribute });
  /** Whether to cache the picture on the device. */
  readonly cache = input(false, { transform: booleanAttribute });
  /** Whether to fade in a cached picture, too. Other pictures always fade in. */
  readonly animate = input(false, { transform: booleanAttribute });
  readonly imgStyles = input<Record<string, string | number>>();

  readonly deferLoad = output<boolean>();

  protected readonly inView = seenSince(this.src, this.skipIO);
  protected readonly loaded = linkedSignal({ source: this.src, computation: () => false });
  protected readonly failed = linkedSignal({ source: this.src, computation: (src) => !src });
  protected readonly address = computed(() => (this.failed() ? this.fallback() : this.src()));

  constructor() {
    whenFound(
      () => this.failed() && this.src(),
      () => this.failed.set(false),
    );
  }

  protected show(): void {
    this.loaded.set(true);
    this.deferLoad.emit(true);
  }
}
