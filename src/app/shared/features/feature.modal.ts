import { Component, computed, inject, input, signal } from '@angular/core';
import type { EventFeature } from 'app/api/models/page-sections';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LinksService } from 'app/core/utils/links.service';
import { Carousel, CarouselSlide } from '../carousel/carousel.component';
import { fadeSlideEffect } from '../carousel/fade-slide-effect';
import { SharedModule } from '../shared.module';

/**
 * Shows a special feature of a venue or an event, such as a private room or a cocktail class: pictures, a description
 * and a "Book now" button.
 */
@Component({
  selector: 'entity-feature-modal, event-feature-modal',
  imports: [SharedModule, Carousel, CarouselSlide],
  templateUrl: './feature.modal.html',
  styleUrls: ['../buttons/on-picture.scss', './feature.modal.scss'],
})
export class FeatureModalComponent {
  protected readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);

  readonly feature = input.required<EventFeature>();
  /** The storage folder of the feature's pictures. */
  readonly folder = input<'entities' | 'events'>('entities');

  /** Without pictures, there is one slide with the placeholder. */
  protected readonly pictures = computed(() => {
    const { images } = this.feature();
    return images?.length ? images : [null];
  });
  /** Whether the modal has finished opening. Pictures load only then, since they would make the animation stutter. */
  protected readonly entered = signal(false);
  protected readonly options = { speed: 700, ...fadeSlideEffect };

  ionViewDidEnter(): void {
    this.entered.set(true);
  }

  protected goToBook({ bookUrl }: EventFeature): void {
    if (bookUrl) void this.links.openBrowser(bookUrl);
  }
}
