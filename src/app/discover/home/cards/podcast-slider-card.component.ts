/*
 * Takes podcasts from the parent and reports a chosen one back through an output, so what a choice
 * opens is left to the parent.
 */
import { Component, input, output } from '@angular/core';
import type { Podcast } from 'app/api/models/discover';
import type { PagedList } from 'app/api/models/paged-list';
import { Carousel, CarouselSlide } from 'app/shared/carousel/carousel.component';
import { SharedModule } from 'app/shared/shared.module';
import { CardHeadingComponent } from './card-heading.component';

/** A carousel of podcasts, each of which presents a list of places. */
@Component({
  selector: 'podcast-slider-card',
  imports: [SharedModule, CardHeadingComponent, Carousel, CarouselSlide],
  templateUrl: './podcast-slider-card.component.html',
  styleUrl: './podcast-slider-card.component.scss',
})
export class PodcastSliderCardComponent {
  /** Null while the podcasts load. */
  readonly podcasts = input.required<PagedList<Podcast> | null>();

  readonly podcastSelected = output<Podcast>();

  protected readonly options = { autoplay: true };

  protected selectPodcast(podcast: Podcast): void {
    this.podcastSelected.emit(podcast);
  }

  /**
   * Joins the names for display: guests called Ann and Ben give `Ann & Ben`. Without a guest list
   * the result is undefined, while an empty list gives an empty string.
   */
  protected guestsOf({ guests }: Podcast): string | undefined {
    return guests?.map(({ name }) => name).join(' & ');
  }
}
