import { Component, input, output } from '@angular/core';
import type { Podcast } from 'app/api/models/discover';
import type { PagedList } from 'app/api/models/paged-list';

/** Podcasts that present a list of places. */
@Component({ selector: 'podcast-slider-card', template: '' })
export class PodcastSliderCardComponent {
  readonly podcasts = input.required<PagedList<Podcast> | null>();

  readonly podcastSelected = output<Podcast>();
}
