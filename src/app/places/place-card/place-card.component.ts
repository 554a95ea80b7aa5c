import { Component, computed, effect, inject, input, output, untracked } from '@angular/core';
import { now } from 'app/core/clock';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { UsageService } from 'app/core/utils/usage.service';
import type { PlannedPlace } from 'app/lists/day-plan/day-plan.service';
import { DistanceToPipe } from 'app/location/distance-to.pipe';
import { cardMedia, defaultPicture } from 'app/search/places/card-media';
import type { ListedPlace } from 'app/search/places/listed-place';
import { CardPicturesComponent, cardPictureSize } from 'app/shared/cards/card-pictures.component';
import { hasPublicContact } from 'app/shared/contact/public-contact';
import { IsOpenPipe } from 'app/shared/hours/is-open.pipe';
import { OpenHoursTodayPipe } from 'app/shared/hours/open-hours-today.pipe';
import { stateOfDay } from 'app/shared/hours/opening-hours';
import { pictureAddress } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';
import type { PlaceCardEvent } from './place-card-event';

const picturesPerCard = 3;
const doubleTapMs = 350;

/** The card of a venue in a list. The list handles taps outside the card's quick links. */
@Component({
  selector: 'place-card',
  imports: [SharedModule, CardPicturesComponent, DistanceToPipe, IsOpenPipe, OpenHoursTodayPipe],
  templateUrl: './place-card.component.html',
  styleUrl: './place-card.component.scss',
})
export class PlaceCardComponent {
  private readonly usage = inject(UsageService);

  readonly place = input.required<ListedPlace>();
  readonly planningDayActive = input(false);

  readonly placeEvent = output<PlaceCardEvent>();

  private readonly plan = slot<PlannedPlace[] | null>(inject(StoreService).object$('day-plan-list'));
  protected readonly isPlanned = computed(() => this.plan()?.some(({ id }) => id === this.place().id));
  private plannedAt = -Infinity;

  protected readonly media = computed(() => cardMedia(this.place()));
  protected readonly slides = computed(() => this.media().items.slice(0, picturesPerCard));
  /** The venue's first picture, else the one of its category. */
  protected readonly picture = computed(() => {
    const { items, type } = this.media();
    const own = type === 'entities' && items.find((item) => typeof item === 'string');
    return own
      ? pictureAddress(own, type, cardPictureSize)
      : (this.place().cardImages?.[0] ?? pictureAddress(defaultPicture, type, 600));
  });
  protected readonly dayState = computed(() => stateOfDay(this.place(), now()));
  protected readonly canContact = computed(() => hasPublicContact(this.place()));
  protected readonly canStaySafe = computed(() => !!this.place().venueSafetyData?.title);

  constructor() {
    // Depend only on the venue's id: otherwise, reloading the venue's record would count another view of the card.
    const id = computed(() => this.place().id);
    effect(() => {
      id();
      this.planningDayActive();
      untracked(() => this.usage.addVenueCount(this.place(), 'seen'));
    });
  }

  protected choose(tap: Event, event: PlaceCardEvent): void {
    tap.stopPropagation();
    // Once a venue is planned, its "Add to plan" link disappears, and the next link moves under the finger: ignore the
    // second tap of a double tap.
    if (tap.timeStamp - this.plannedAt < doubleTapMs) return;
    if (event === 'DAY_PLAN') this.plannedAt = tap.timeStamp;
    this.placeEvent.emit(event);
  }
}
