import { Component, computed, input, signal } from '@angular/core';
import type { Highlight } from 'app/api/models/media';
import { injectStatusBarStyle } from 'app/core/utils/status-bar-style';
import { Carousel, CarouselSlide } from 'app/shared/carousel/carousel.component';
import { injectClose } from 'app/shared/close-modal';
import { SharedModule } from 'app/shared/shared.module';
import { HighlightVideoPlayer } from './highlight-video-player.component';
import { videosOf } from './highlight-videos';

/** Plays the short videos of a group one after another, and closes after the last. */
@Component({
  selector: 'highlight-modal',
  imports: [SharedModule, Carousel, CarouselSlide, HighlightVideoPlayer],
  templateUrl: './highlight.modal.html',
  styleUrls: ['../../../shared/buttons/on-picture.scss', './highlight.modal.scss'],
})
export class HighlightModalComponent {
  protected readonly close = injectClose();

  readonly highlight = input.required<Highlight>();

  protected readonly videos = computed(() => videosOf(this.highlight()));
  /** The index of the visible slide. Only the video of this slide may play. */
  protected readonly currentSlide = signal(0);

  constructor() {
    injectStatusBarStyle()('to the bottom');
  }

  /** Shows another video, or closes the modal after the last. Ignores a call from a slide that is no longer visible. */
  protected go(from: number, to: number): void {
    if (from !== this.currentSlide()) return;
    if (to < this.videos().length) this.currentSlide.set(to);
    else void this.close();
  }
}
