/*
 * Shows the slides, or a shimmer while there are none yet and a list is still loading. The signals
 * build on each other: the inputs give the slides, and the slides with the city give the index,
 * which the carousel also changes when the user swipes. A tap on a post navigates from here,
 * whereas a tap on a topic or on the spotlight is passed to the parent.
 */
import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import type { PagedList } from 'app/api/models/paged-list';
import { pageStorage } from 'app/core/device/page-storage';
import type { FeaturedPost } from 'app/discover/data/featured-post';
import type { Topic } from 'app/discover/data/topic';
import type { ActiveCity } from 'app/location/city.model';
import { Carousel, CarouselSlide } from 'app/shared/carousel/carousel.component';
import { SharedModule } from 'app/shared/shared.module';
import { type FeaturedSlide, featuredSlides, frontAmong, spotlightSlide } from './featured-slide';
import { ImageButtonCardComponent } from './image-button-card.component';

/** The carousel at the top of the home tab: promoted posts among the topics of the city. */
@Component({
  selector: 'featured-slider-card',
  imports: [SharedModule, Carousel, CarouselSlide, ImageButtonCardComponent],
  template: `
    @if (slides().length) {
      <carousel bullets [(index)]="index" [options]="slideOpts">
        @for (slide of slides(); track slide.id) {
          <carousel-slide>
            <button
              type="button"
              showsTap
              (click)="slide.post ? selectFeaturedPost(slide.post) : selectTopic(slide.topic)"
            >
              <image-button-card
                [image]="slide.picture"
                [title]="slide.title | truncate: [60]"
                [subtitle]="slide.subtitle | truncate: [150]"
                [showNewBadge]="slide.isNew"
              />
            </button>
          </carousel-slide>
        }
      </carousel>
    } @else if (isOnTheWay()) {
      <div class="shimmer"></div>
    }
  `,
  styleUrl: './featured-slider-card.component.scss',
  host: { '[hidden]': '!slides().length && !isOnTheWay()' },
})
export class FeaturedSliderCardComponent {
  private readonly navigation = inject(NavController);

  /** Null while the posts load. */
  readonly featuredPosts = input.required<PagedList<FeaturedPost> | null>();
  /** Null while the topics load. */
  readonly topics = input.required<PagedList<Topic> | null>();
  readonly city = input<ActiveCity | null>();

  /** The tapped topic; null for the slide that opens the trending venues. */
  readonly topicClick = output<Topic | null>();

  /**
   * The template checks the slides first, so the list that arrives first is shown without waiting
   * for the other. Once both have loaded and there is still no slide, the host is hidden.
   */
  protected readonly isOnTheWay = computed(() => !this.featuredPosts() || !this.topics());
  /**
   * Read once, when the component is created: a later change in the storage doesn't remove the
   * badge from the slide on display.
   */
  private readonly trendingSeen = pageStorage.getItem('lastShownTrending');
  private readonly trendingTopic = computed(() => spotlightSlide(this.city(), this.trendingSeen));
  protected readonly slides = computed(() =>
    featuredSlides(this.featuredPosts()?.items ?? [], this.topics()?.items ?? [], this.trendingTopic()),
  );
  /** The index of the visible slide. After the user has changed the city, the first slide is visible. */
  protected readonly index = linkedSignal<{ slides: FeaturedSlide[]; city?: string | null }, number>({
    // The city belongs to the source so that the computation can tell a change of city from a mere
    // update of the slides.
    source: () => ({ slides: this.slides(), city: this.city()?.title }),
    // On the first run there is no earlier state, so the index is 0. In the same city, the slide
    // in front stays there: if it was at index 2 and a new slide is inserted before it, the index
    // becomes 3.
    computation: ({ slides, city }, before) =>
      before && before.source.city === city ? frontAmong(slides, before.source.slides, before.value) : 0,
  });
  protected readonly slideOpts = { autoplay: true, spaceBetween: 16 };

  protected selectFeaturedPost({ deeplink }: FeaturedPost): void {
    // A tap on a post without a deeplink does nothing.
    if (deeplink) void this.navigation.navigateForward(deeplink);
  }

  /**
   * The spotlight slide has no topic, so the template passes undefined, which the parent receives
   * as null.
   */
  protected selectTopic(topic?: Topic): void {
    this.topicClick.emit(topic ?? null);
  }
}
