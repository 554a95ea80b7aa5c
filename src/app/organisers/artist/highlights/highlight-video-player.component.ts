import {
  Component,
  type ElementRef,
  afterRenderEffect,
  computed,
  input,
  linkedSignal,
  output,
  viewChild,
} from '@angular/core';
import { type ErrorType, isFailure } from 'app/api/error-type';
import { videoSources } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';

type State = 'LOADING' | 'PLAYING' | 'STOPPED' | ErrorType;

/** In milliseconds; a video that has left would be seen to jump back to its beginning. */
const slidingOut = 300;

/** One video of a group. It loads when its turn comes first, and each time starts from its beginning. */
@Component({
  selector: 'highlight-video-player',
  imports: [SharedModule, ErrorTypeComponent],
  templateUrl: './highlight-video-player.component.html',
  styleUrl: './highlight-video-player.component.scss',
  host: { '(document:visibilitychange)': 'pauseInBackground()' },
})
export class HighlightVideoPlayer {
  /** Without the extension of its two forms. */
  readonly src = input.required<string>();
  readonly canPlay = input(false);

  readonly videoEnded = output();

  protected readonly sources = computed(() => videoSources(this.src()));
  /** Nothing before the first turn. */
  protected readonly state = linkedSignal<boolean, State | undefined>({
    source: this.canPlay,
    computation: (canPlay, before) => (canPlay ? 'LOADING' : before?.value),
  });
  protected readonly failure = computed(() => {
    const state = this.state();
    return isFailure(state) ? state : null;
  });
  private readonly player = viewChild<ElementRef<HTMLVideoElement>>('video');

  constructor() {
    afterRenderEffect((onCleanup) => {
      const video = this.player()?.nativeElement;
      if (!video || !this.canPlay()) return;
      video.currentTime = 0;
      this.play(video);
      // Also one that has not begun yet: it stays silent when it arrives.
      onCleanup(() => {
        video.pause();
        setTimeout(() => video.paused && (video.currentTime = 0), slidingOut);
      });
    });
  }

  protected play(video: HTMLVideoElement): void {
    video.play().catch(({ name }: DOMException) => name === 'NotAllowedError' && this.state.set('STOPPED'));
  }

  /** By the phone: for a call, or since the headphones were pulled out. */
  protected stop(video: HTMLVideoElement): void {
    if (video.paused && !video.ended) this.state.set('STOPPED');
  }

  protected fail(): void {
    this.state.set(navigator.onLine ? 'ERROR' : 'NETWORK');
  }

  protected pauseInBackground(): void {
    const video = this.player()?.nativeElement;
    if (!video || !this.canPlay()) return;
    if (document.hidden) video.pause();
    else this.play(video);
  }
}
