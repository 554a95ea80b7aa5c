import {
  Component,
  booleanAttribute,
  computed,
  effect,
  inject,
  input,
  linkedSignal,
  output,
  untracked,
} from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { now } from 'app/core/clock';
import { StoreService } from 'app/core/store/store.service';
import { UsageService } from 'app/core/utils/usage.service';
import { DistanceToPipe } from 'app/location/distance-to.pipe';
import type { ListedPlace } from 'app/search/places/listed-place';
import { SlidesComponent } from 'app/shared/carousel/slides.component';
import { IsOpenPipe } from 'app/shared/hours/is-open.pipe';
import { OpenHoursTodayPipe } from 'app/shared/hours/open-hours-today.pipe';
import { stateOfDay } from 'app/shared/hours/opening-hours';
import { pictureAddress } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';
import { badgeSearch } from './badge-search';
import { hashtag } from './hashtag';
import { offerCount } from './offer-count';
import type { SliderCardEvent } from './slider-card-event';
import { sliderMedia } from './slider-media';

/** A slide of the trending tab, filled by one venue. The page handles taps that hit none of the slide's buttons. */
@Component({
  selector: 'zelk-place-slider-card',
  imports: [SharedModule, DistanceToPipe, IsOpenPipe, OpenHoursTodayPipe, SlidesComponent],
  templateUrl: './place-slider-card.component.html',
  styleUrl: './place-slider-card.component.scss',
})
export class ZelkPlaceSliderCardComponent {
  private readonly usage = inject(UsageService);
  private readonly navigation = inject(NavController);
  private readonly store = inject(StoreService);

  readonly place = input.required<ListedPlace>();
  /**
   * Whether this venue is visible. The venues before and after it are loaded, but don't start their videos and slides
   * yet.
   */
  readonly active = input(false, { transform: booleanAttribute });

  readonly placeEvent = output<SliderCardEvent>();

  protected readonly media = computed(() => sliderMedia(this.place()));
  protected readonly pictureSize = 1600;

  protected readonly tags = computed(() => this.place().tags?.slice(0, 6).map(hashtag) ?? []);
  protected readonly categories = computed(() => this.place().categories?.slice(0, 3) ?? []);
  protected readonly offerCount = computed(() => offerCount(this.place()));
  protected readonly dayState = computed(() => stateOfDay(this.place(), now()));
  protected readonly logoUrl = computed(() => {
    const { logo, publisher } = this.place();
    return pictureAddress(logo || publisher?.logo, 'logo', 100);
  });

  /**
   * Undefined until the venue is visible for the first time, then its id. It isn't reset when the user swipes away, so
   * that the venue is counted only once.
   */
  private readonly seen = linkedSignal<string | undefined, string | undefined>({
    source: () => (this.active() ? this.place().id : undefined),
    computation: (id, previous) => id ?? previous?.value,
  });

  constructor() {
    effect(() => {
      if (this.seen()) untracked(() => this.usage.addVenueCount(this.place(), 'seen'));
    });
  }

  protected action(tap: Event, event: SliderCardEvent): void {
    tap.stopPropagation();
    this.placeEvent.emit(event);
  }

  protected goToCategory(tap: Event, title: string): void {
    tap.stopPropagation();
    const queryParams = badgeSearch(title, this.store.getObject('categories'));
    void this.navigation.navigateForward(['tabs', 'tabs', 'places'], { queryParams });
  }
}
