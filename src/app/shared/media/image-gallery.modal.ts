import {
  Component,
  afterNextRender,
  booleanAttribute,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
} from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { injectStatusBarStyle } from 'app/core/utils/status-bar-style';
import { Carousel, CarouselSlide } from '../carousel/carousel.component';
import type { PictureSlide } from '../carousel/slide';
import { SharedModule } from '../shared.module';
import { whenFound } from './lost-picture';
import { pictureAddress } from './media-address';
import { PanZoomDirective } from './pan-zoom.directive';

/** A full-screen gallery: one picture at a time, to swipe through and to zoom. */
@Component({
  selector: 'image-gallery',
  imports: [SharedModule, Carousel, CarouselSlide, PanZoomDirective],
  templateUrl: './image-gallery.modal.html',
  styleUrl: './image-gallery.modal.scss',
})
export class ImageGalleryComponent {
  protected readonly feedback = inject(FeedbackService);

  readonly images = input<(string | PictureSlide)[]>([]);
  /** The storage folder for pictures that don't name their own folder. */
  readonly type = input('');
  /** Whether `images` contains URLs instead of file names. */
  readonly skipMap = input(false, { transform: booleanAttribute });
  /** Index of the picture that is shown first. */
  readonly startIndex = input(0);

  protected readonly addresses = computed(() => this.images().map((image) => this.address(image)));
  protected readonly page = linkedSignal(this.startIndex);
  /** Whether the modal has opened. Pictures load only then, since they would delay the opening on a slow phone. */
  protected readonly ready = signal(false);
  /**
   * By picture address: true if the picture has loaded, false if that failed. A picture that is still loading has no
   * entry.
   */
  protected readonly loaded = signal<Record<string, boolean>>({});
  protected readonly hasFailed = computed(() => Object.values(this.loaded()).includes(false));
  private readonly current = computed(() => this.addresses()[this.page()]);
  protected readonly isLoading = computed(
    () => !this.ready() || (!!this.current() && !(this.current() in this.loaded())),
  );

  constructor() {
    injectStatusBarStyle()('to the bottom');
    whenFound(
      computed(() => this.loaded()[this.current()] === false && this.current()),
      (address) => this.finish(address, true),
    );
    afterNextRender(() => setTimeout(() => this.ready.set(true), 500));
  }

  protected finish(address: string, isLoaded: boolean): void {
    this.loaded.update((loaded) => ({ ...loaded, [address]: isLoaded }));
  }

  private address(image: string | PictureSlide): string {
    const { image: key, type } = typeof image === 'string' ? { image } : image;
    return this.skipMap() ? key : (pictureAddress(key, type || this.type()) ?? '');
  }
}
