import { Component, input, output } from '@angular/core';
import type { PagedList } from 'app/api/models/paged-list';
import type { ActiveCity } from 'app/location/city.model';
import type { FeaturedPost } from 'app/discover/data/featured-post';
import type { Topic } from 'app/discover/data/topic';

/** The carousel at the top of the home tab: promoted posts among the topics of the city. */
@Component({ selector: 'featured-slider-card', template: '' })
export class FeaturedSliderCardComponent {
  readonly featuredPosts = input.required<PagedList<FeaturedPost> | null>();
  readonly topics = input.required<PagedList<Topic> | null>();
  readonly city = input<ActiveCity | null>();

  /** The tapped topic; null for the spotlight. */
  readonly topicClick = output<Topic | null>();
}
