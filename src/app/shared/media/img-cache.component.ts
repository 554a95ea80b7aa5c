/*
 * Asks `ImageCacheService` for the picture at `src` and shows it through an object URL, or through
 * `src` itself if no data is available. If the `img` element then reports an error, the fallback
 * takes its place. `address` holds what is currently shown, and nothing is rendered while it is
 * empty.
 */
import { Component, effect, inject, input, linkedSignal, output, signal } from '@angular/core';
import { ImageCacheService } from './image-cache.service';
import { whenFound } from './lost-picture';

/** A picture that is cached on the device. It needs no request the next time. */
@Component({
  selector: 'img-cache',
  template: `
    @if (address(); as address) {
      <img [src]="address" [alt]="alt()" decoding="async" (load)="loaded.emit()" (error)="fail()" />
    }
  `,
  styles: `
    :host {
      display: block;
    }

    img {
      display: block;
      width: 100%;
      height: 100%;
      object-fit: inherit;
      object-position: inherit;
    }
  `,
})
export class ImgCacheComponent {
  private readonly cache = inject(ImageCacheService);

  readonly src = input<string | null>();
  readonly alt = input('');
  /** Shown in place of a picture that can't be loaded. */
  readonly fallback = input<string | null>();

  readonly loaded = output();
  readonly failed = output();

  protected readonly address = signal<string | null | undefined>(null);

  /**
   * Goes back to false whenever `src` changes, so a failure doesn't carry over to the next
   * picture.
   */
  private readonly isLost = linkedSignal({ source: this.src, computation: () => false });

  constructor() {
    whenFound(
      () => this.isLost() && this.src(),
      (src) => this.address.set(src),
    );
    effect((onCleanup) => {
      const src = this.src();
      // Clears the previous picture while the new one loads. Without a `src`, the fallback is
      // shown right away.
      this.address.set(src ? null : this.fallback());
      if (!src) return;

      let isCurrent = true;
      let objectAddress = '';
      // Runs before the next `src` is handled and on destruction. An object URL keeps its blob in
      // memory until it is revoked.
      onCleanup(() => {
        isCurrent = false;
        URL.revokeObjectURL(objectAddress);
      });
      void this.cache.load(src).then((picture) => {
        // A late result for an earlier `src` must not replace the current picture, and no object
        // URL is created for it.
        if (!isCurrent) return;
        if (picture) objectAddress = URL.createObjectURL(picture);
        this.address.set(objectAddress || src);
      });
    });
  }

  protected fail(): void {
    this.failed.emit();
    this.isLost.set(true);
    this.address.set(this.fallback());
  }
}
