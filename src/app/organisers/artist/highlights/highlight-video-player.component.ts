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

/** A video jumps back to its beginning only after it has slid out of view. */
const slidingOutInMs = 300;

/**
 * Plays one of an artist's short videos. The video loads when it is first shown, and starts from its beginning each
 * time.
 */
@Component({
  selector: 'highlight-video-player',
  imports: [SharedModule, ErrorTypeComponent],
  templateUrl: './highlight-video-player.component.html',
  styleUrls: ['../../../shared/media/play-symbol.scss', './highlight-video-player.component.scss'],
  host: { '(document:visibilitychange)': 'pauseInBackground()' },
})
export class HighlightVideoPlayer {
  /** The video's URL without the file extension, since each video exists in two formats. */
  readonly src = input.required<string>();
  readonly canPlay = input(false);

  readonly videoEnded = output();

  protected readonly sources = computed(() => videoSources(this.src()));
  /** Undefined until the video is first shown. */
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
      // Pause even a video that is still loading. Otherwise, its sound would start once it has loaded, when it is no
      // longer visible.
      onCleanup(() => {
        video.pause();
        setTimeout(() => video.paused && (video.currentTime = 0), slidingOutInMs);
      });
    });
  }

  protected play(video: HTMLVideoElement): void {
    video.play().catch(({ name }: DOMException) => name === 'NotAllowedError' && this.state.set('STOPPED'));
  }

  /** Shows the play button if the phone has paused the video, as for a call or when the headphones are unplugged. */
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
