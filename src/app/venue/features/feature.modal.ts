import { Component, computed, inject, input, signal } from '@angular/core';
import type { EventFeature } from 'app/api/models/page-sections';
import { UtilsService } from 'app/core/utils/utils.service';
import { Carousel, CarouselSlide } from 'app/shared/carousel/carousel.component';
import { fadeSlideEffect } from 'app/shared/carousel/fade-slide-effect';
import { SharedModule } from 'app/shared/shared.module';

/** One feature of a venue: its pictures, what it is, and where to book it. */
@Component({
  selector: 'entity-feature-modal',
  imports: [SharedModule, Carousel, CarouselSlide],
  templateUrl: './feature.modal.html',
  styleUrl: './feature.modal.scss',
})
export class EntityFeatureModalComponent {
  protected readonly utils = inject(UtilsService);

  readonly feature = input.required<EventFeature>();

  /** A slide without a picture shows the placeholder. */
  protected readonly pictures = computed(() => {
    const { images } = this.feature();
    return images?.length ? images : [null];
  });
  /** Pictures that load while the sheet comes in would make it stutter. */
  protected readonly entered = signal(false);
  protected readonly options = { speed: 700, ...fadeSlideEffect };

  ionViewDidEnter(): void {
    this.entered.set(true);
  }

  protected goToBook({ bookUrl }: EventFeature): void {
    if (bookUrl) void this.utils.openBrowser(bookUrl);
  }
}
