import { Component, computed, input, linkedSignal, output } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import type { Location } from 'app/api/models/location';
import { Carousel, CarouselSlide } from 'app/shared/carousel/carousel.component';
import { IsOpenPipe } from 'app/shared/hours/is-open.pipe';
import { SharedModule } from 'app/shared/shared.module';
import { orderPlacesByCenter } from './order-places-by-center';

const most = 20;

/**
 * Cards for the venues nearest to the map's centre. Swiping to a card moves the map to its venue. Moving the map brings
 * the card of the nearest venue to the front.
 */
@Component({
  selector: 'map-cards',
  imports: [SharedModule, Carousel, CarouselSlide, IsOpenPipe],
  templateUrl: './map-cards.component.html',
  styleUrl: './map-cards.component.scss',
})
export class MapCards {
  readonly places = input.required<Entity[]>();
  readonly center = input<Location>();

  /**
   * Emits the venue that the user has swiped to. Emits nothing when the cards move because the user has moved the map.
   */
  readonly swipe = output<Entity>();
  readonly choose = output<Entity>();

  private readonly nearest = computed(() => {
    const center = this.center();
    return center ? orderPlacesByCenter(this.places(), center) : this.places();
  });
  /**
   * The venues that have a card. They change only if the search finds other venues, or if the nearest venue has no
   * card.
   */
  protected readonly placesCrop = linkedSignal<Entity[], Entity[]>({
    source: this.nearest,
    computation: (nearest, previous) =>
      previous?.source.length === nearest.length && previous.value.includes(nearest[0])
        ? previous.value
        : nearest.slice(0, most),
  });
  protected readonly front = linkedSignal(() => this.placesCrop().indexOf(this.nearest()[0]));

  protected readonly options = { slidesPerView: 1.3, centeredSlides: true, speed: 700 };

  protected goTo(index: number): void {
    this.front.set(index);
    this.swipe.emit(this.placesCrop()[index]);
  }
}
