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
 * A muted, looping video over a still picture. It plays only while it is in view, each time from the beginning. It
 * fades in once it can play without interruption.
 */
@Component({
  selector: 'video-fade',
  imports: [ImgFadeComponent],
  template: `
    <img-fade [src]="fallback()" />
    <!-- A new address needs a new player: an existing one would keep playing the old sources. -->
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
  /** The video's address without its extension. */
  readonly src = input<string | null>();
  readonly fallback = input(placeholderPicture());
  /** Whether to play the video even out of view. */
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
      // A page that the user has left isn't redrawn, so its player would stay and keep playing: pause it.
      const player = this.player()?.nativeElement;
      if (inView && player) this.play(player);
      else if (!this.skipIO()) player?.pause();
    });
    inject(DestroyRef).onDestroy(stopWatching);
  }

  /** Starts the video. A phone in power-saving mode may refuse; the still picture then stays visible. */
  protected play(video: HTMLVideoElement): void {
    video.play().then(
      () => this.ready.set(true),
      () => undefined,
    );
  }
}
