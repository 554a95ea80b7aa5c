import {
  Component,
  DestroyRef,
  ElementRef,
  booleanAttribute,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ImgFadeProgComponent } from '../media/img-fade-prog.component';
import { pictureAddress, placeholderPicture, videoAddress } from '../media/media-address';
import { VideoFadeComponent } from '../media/video-fade.component';
import { SharedModule } from '../shared.module';
import { whenVisible } from '../visibility';
import { Carousel, CarouselSlide } from './carousel.component';
import { fadeSlideEffect } from './fade-slide-effect';
import {
  type PictureSlide,
  type Slide,
  galleryPictures,
  isPicture,
  stillPicture,
  toSlide,
  visibleSlides,
} from './slide';

/**
 * Milliseconds that the carousel has to be in view before the other pictures load, since the user may just be
 * scrolling past.
 */
const glance = 400;

/**
 * The pictures and videos of a venue or an event, to swipe through. A tap opens the pictures full screen. Nothing
 * loads before the carousel comes into view, since a list may contain hundreds of carousels.
 */
@Component({
  selector: 'slides',
  imports: [SharedModule, Carousel, CarouselSlide, ImgFadeProgComponent, VideoFadeComponent],
  templateUrl: './slides.component.html',
  styleUrl: './slides.component.scss',
  host: { '[style.height]': 'height()', '(pointerdown)': 'lingered.set(true)' },
})
export class SlidesComponent {
  private readonly feedback = inject(FeedbackService);

  /** File names of pictures and videos, or `Slide` objects, which can name their own storage folder. */
  readonly images = input<(string | Slide)[] | null>();
  /** The storage folder for pictures that don't name their own folder. */
  readonly type = input('entities');
  readonly width = input(1000);
  /** The maximum number of slides. With 1, the user can neither swipe nor open the gallery. */
  readonly limit = input<number>();
  readonly height = input('100%');
  /** Whether slides fade into each other instead of sliding. */
  readonly fade = input(false, { transform: booleanAttribute });
  /** Whether to show pictures without a blurred preview. */
  readonly noBlur = input(false, { transform: booleanAttribute });
  readonly autoplay = input(false, { transform: booleanAttribute });
  /** Whether the first slide is a header video, which isn't part of the gallery. */
  readonly videoHeaderPresent = input(false, { transform: booleanAttribute });
  readonly ignoreClick = input(false, { transform: booleanAttribute });

  protected readonly seen = signal(false);
  /** Whether the user has stopped at the carousel or touched it. Until then, only the first picture loads. */
  protected readonly lingered = signal(false);
  private readonly list = computed(() => (this.images() ?? []).map(toSlide));
  protected readonly slides = linkedSignal<Slide[], Slide[]>({
    source: this.list,
    computation: (list, previous) => visibleSlides(list, this.limit(), previous?.value),
  });
  protected readonly index = linkedSignal({ source: this.slides, computation: () => 0 });
  protected readonly hasMore = computed(() => this.list().length > (this.limit() || Infinity));
  protected readonly still = computed(() => {
    const picture = stillPicture(this.list());
    return (picture && this.address(picture, this.width() || 300)) ?? placeholderPicture();
  });
  protected readonly options = computed(() => ({
    speed: 700,
    autoplay: this.autoplay(),
    ...(this.fade() && fadeSlideEffect),
  }));

  protected readonly isPicture = isPicture;
  protected readonly videoAddress = videoAddress;

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const stopWaiting = whenVisible(element, () => {
      this.seen.set(true);
      setTimeout(() => this.lingered.set(true), glance);
    });
    inject(DestroyRef).onDestroy(stopWaiting);
  }

  protected address({ image, type }: PictureSlide, size: number): string | null {
    return pictureAddress(image, type || this.type(), size);
  }

  protected openGallery(slide: Slide): void {
    const images = galleryPictures(this.list(), this.videoHeaderPresent());
    if (this.ignoreClick() || this.limit() === 1 || !images.length) return;
    const tapped = images.findIndex(({ image }) => isPicture(slide) && image === slide.image);
    const properties = { images, type: this.type(), startIndex: Math.max(0, tapped) };
    void this.feedback.openModal('image-gallery', properties, 'image-modal');
  }
}
