import {
  Component,
  DestroyRef,
  ElementRef,
  booleanAttribute,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { isMotionReduced } from '../reduced-motion';
import { watchVisibility } from '../visibility';
import { ImgFadeComponent } from './img-fade.component';
import { placeholderPicture, videoSources } from './media-address';

/**
 * A silent video that repeats, over a still picture. It plays only while it is in view,
 * each time from its beginning, and fades in once it can play without a stop.
 */
@Component({
  selector: 'video-fade',
  imports: [ImgFadeComponent],
  template: `
    <img-fade [src]="fallback()" />
    <!-- A new address needs a new player: the old one would go on with its old sources. -->
    @for (address of playing(); track address) {
      <video
        #video
        [class.ready]="ready()"
        [poster]="fallback()"
        [muted]="true"
        autoplay
        loop
        playsinline
        aria-hidden="true"
        (loadstart)="ready.set(false)"
        (canplaythrough)="play(video)"
        (error)="ready.set(false)"
      >
        @for (source of videoSources(address); track source.type) {
          <source [src]="source.address" [type]="source.type" />
        }
      </video>
    }
  `,
  styleUrl: './video-fade.component.scss',
})
export class VideoFadeComponent {
  /** The video's address, without the extension of its two forms. */
  readonly src = input<string | null>();
  readonly fallback = input(placeholderPicture());
  /** Play also out of view. */
  readonly skipIO = input(false, { transform: booleanAttribute });

  private readonly player = viewChild<ElementRef<HTMLVideoElement>>('video');
  private readonly inView = signal(false);
  protected readonly playing = computed(() => {
    const src = (this.skipIO() || this.inView()) && !isMotionReduced() && this.src();
    return src ? [src] : [];
  });
  protected readonly ready = signal(false);
  protected readonly videoSources = videoSources;

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const stopWatching = watchVisibility(element, (inView) => {
      this.inView.set(inView);
      // A page that the user has left isn't drawn again: its player would stay, and go on.
      const player = this.player()?.nativeElement;
      if (inView && player) this.play(player);
      else if (!this.skipIO()) player?.pause();
    });
    inject(DestroyRef).onDestroy(stopWatching);
  }

  /** A phone that saves power may refuse; the still picture stays. */
  protected play(video: HTMLVideoElement): void {
    video.play().then(
      () => this.ready.set(true),
      () => undefined,
    );
  }
}
