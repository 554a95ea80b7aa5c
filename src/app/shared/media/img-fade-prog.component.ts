import { Component, booleanAttribute, computed, effect, input, linkedSignal, output } from '@angular/core';
import { seenSince } from '../visibility';
import { whenFound } from './lost-picture';
import { pictureAddress, placeholderPicture } from './media-address';

const smallSize = 15;

/**
 * A stored picture that first shows a tiny, blurred version, until the full one has loaded. It starts to load when it
 * scrolls into view. By default, the whole picture fits into the box; `object-fit: cover` fills the box.
 */
@Component({
  selector: 'img-fade-prog',
  template: `
    @if (full(); as address) {
      <img [src]="address" [alt]="alt()" decoding="async" (load)="show(address)" (error)="fail(address)" />
    }
    @if (!loaded() && small(); as address) {
      <img
        class="small"
        [src]="address"
        alt=""
        decoding="async"
        animate.leave="fadeOut"
        (load)="loadFull(address)"
        (error)="fail(address)"
      />
    }
    @if (fallback() && !full()) {
      <div class="shimmer"></div>
    }
  `,
  styleUrl: './img-fade-prog.component.scss',
})
export class ImgFadeProgComponent {
  readonly key = input<string | null>();
  readonly type = input('');
  readonly size = input<number>();
  /** Whether to load the picture at once, even out of view. */
  readonly skipIo = input(false, { transform: booleanAttribute });
  readonly alt = input('');
  /** Shown in place of a picture that can't be loaded. */
  readonly fallback = input<string | null>(placeholderPicture());

  readonly deferLoad = output<boolean>();
  readonly ionImgWillLoad = output();
  readonly ionError = output();

  private readonly inView = seenSince(this.key, this.skipIo);
  protected readonly small = computed(() => (this.inView() ? this.address(smallSize) : null));
  protected readonly full = linkedSignal<string | null, string | null>({
    source: this.small,
    computation: () => (this.inView() && this.key() === '' ? (this.fallback() ?? null) : null),
  });
  protected readonly loaded = linkedSignal({ source: this.small, computation: () => false });

  private readonly lost = linkedSignal<string | null, string | null>({ source: this.small, computation: () => null });

  constructor() {
    whenFound(this.lost, (address) => this.full.set(address));
    effect(() => {
      if (this.small()) this.ionImgWillLoad.emit();
    });
  }

  // The methods below ignore late events of the previous picture.

  protected loadFull(address: string): void {
    if (address === this.small()) this.full.set(this.address(this.size()));
  }

  protected show(address: string): void {
    if (address !== this.full()) return;
    this.loaded.set(true);
    this.deferLoad.emit(true);
  }

  protected fail(address: string): void {
    if (address !== this.small() && address !== this.full()) return;
    this.ionError.emit();
    this.full.set(this.fallback() ?? null);
    this.lost.set(this.address(this.size()));
  }

  private address(size?: number): string | null {
    return pictureAddress(this.key(), this.type(), size);
  }
}
