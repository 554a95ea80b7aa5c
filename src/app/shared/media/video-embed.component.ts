import { Component, type ElementRef, computed, effect, inject, input, signal, viewChild } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import type { VideoAsset } from 'app/api/models/media';
import type { PageContent } from 'app/api/models/page-sections';
import { isIos } from 'app/core/device/platform';
import { LinksService } from 'app/core/utils/links.service';
import { SharedModule } from '../shared.module';
import { watchVisibility } from '../visibility';
import { pictureAddress, videoAddress, videoSources } from './media-address';
import { outsidePlayer, pauseOutsidePlayer, youtubePage } from './outside-player';

/**
 * Plays a video: the first video of a venue or an event (`data`), a single uploaded video (`videoData`), or a video
 * on a site such as YouTube (`url`).
 */
@Component({
  selector: 'video-embed',
  imports: [SharedModule],
  templateUrl: './video-embed.component.html',
  styleUrls: ['./play-symbol.scss', './video-embed.component.scss'],
})
export class VideoEmbedComponent {
  private readonly sanitizer = inject(DomSanitizer);
  protected readonly links = inject(LinksService);

  readonly data = input<PageContent | null>();
  readonly videoData = input<VideoAsset | null>();
  readonly url = input<string | null>();
  /** The storage folder of the record's pictures. */
  readonly prefixType = input('entities');
  /** The address of the poster for `videoData`. */
  readonly thumbnail = input<string | null>();

  private readonly video = computed(() => (this.data() ? this.data()?.pageVideos?.[0] : this.videoData()));

  protected readonly sources = computed(() => {
    const video = this.video();
    return video?.key && video.state === 'COMPLETED' ? videoSources(videoAddress(video.key)) : null;
  });
  protected readonly picture = computed(() =>
    this.data() ? pictureAddress(this.data()?.images?.[0], this.prefixType(), 600) : this.thumbnail(),
  );
  private readonly playerAddress = computed(() => (this.data() || this.videoData() ? null : outsidePlayer(this.url())));
  /**
   * The video's page on YouTube, to open instead of an embedded player. YouTube's player needs to know the address of
   * the page around it, and the app's page on iPhones has none.
   */
  protected readonly youtubePage = computed(() => {
    const player = this.playerAddress();
    return isIos && player ? youtubePage(player) : null;
  });
  protected readonly player = computed(() => {
    const address = this.playerAddress();
    return (
      address && {
        src: this.sanitizer.bypassSecurityTrustResourceUrl(address),
        hasOwnGround: address.includes('vimeo'),
      }
    );
  });
  protected readonly isPlaying = signal(false);
  protected readonly isLoading = signal(false);

  private readonly ownPlayer = viewChild<ElementRef<HTMLVideoElement>>('video');
  private readonly outsidePlayer = viewChild<ElementRef<HTMLIFrameElement>>('frame');

  constructor() {
    effect((onCleanup) => {
      const own = this.ownPlayer()?.nativeElement;
      const outside = this.outsidePlayer()?.nativeElement;
      const pause = () => (own ? own.pause() : pauseOutsidePlayer(outside!));
      if (own || outside) onCleanup(watchVisibility((own ?? outside)!, (inView) => inView || pause()));
    });
  }

  protected toggle(tap: Event, video: HTMLVideoElement): void {
    tap.stopPropagation();
    // If the phone can't play the video, return to the poster.
    if (video.paused) video.play().catch(() => video.pause());
    else video.pause();
  }
}
