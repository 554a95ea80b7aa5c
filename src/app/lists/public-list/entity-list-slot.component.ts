/*
 * Shows a place as a row with a photo carousel, a text button and, if the venue takes bookings, a
 * booking button. The carousel writes its position to `index`, from which `furthest` derives how
 * many slides get a picture. Taps are only passed on as outputs with the venue, so the parent
 * decides what to open.
 */
import { Component, computed, input, linkedSignal, output, signal } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import type { PlaceCollectionEntity } from 'app/api/models/place-collection';
import { takesBookings } from 'app/bookings/ways/booking-way';
import { Carousel, CarouselSlide } from 'app/shared/carousel/carousel.component';
import { fadeSlideEffect } from 'app/shared/carousel/fade-slide-effect';
import { pictureAddress } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';

/** A place in another user's list. */
@Component({
  selector: 'entity-list-slot',
  imports: [SharedModule, Carousel, CarouselSlide],
  template: `
    <carousel [(index)]="index" [options]="options" (click)="onEntityNav.emit(entity())">
      @for (photo of photos(); track $index) {
        <carousel-slide>
          @if ($index <= furthest() + 1) {
            <img-fade [src]="photo" />
          }
        </carousel-slide>
      }
    </carousel>
    <button class="text" type="button" (click)="onEntityNav.emit(entity())">
      <strong>{{ entity().title }}</strong>
      <span class="muted">{{ entity().summary }}</span>
    </button>
    @if (canBook()) {
      <button
        class="book"
        type="button"
        [attr.aria-label]="('BOOKING.book' | translate) + ' ' + entity().title"
        (click)="onEntityBook.emit(entity())"
      >
        <ion-icon name="book-outline" aria-hidden="true" />
      </button>
    }
  `,
  styleUrl: './entity-list-slot.component.scss',
})
export class EntityListSlotComponent {
  readonly entity = input.required<Entity>();
  readonly entityCollectionLink = input.required<PlaceCollectionEntity>();

  readonly onEntityNav = output<Entity>();
  readonly onEntityBook = output<Entity>();

  /** The photos added to this place in the list, otherwise the venue's own. Null stands for a placeholder. */
  protected readonly photos = computed(() => {
    // Photos of the list entry and of the venue are stored under different folders, so each kind
    // needs its own address.
    const { images } = this.entityCollectionLink();
    const photos = images?.length
      ? images.map((image) => pictureAddress(image, 'zelk-lists', 300))
      : this.entity().images?.map((image) => pictureAddress(image, 'entities', 300));
    // An empty array would leave the carousel without a slide.
    return photos?.length ? photos : [null];
  });
  protected readonly canBook = computed(() => takesBookings(this.entity()));

  protected readonly index = signal(0);
  /**
   * The highest photo index shown so far. Only the next photo is loaded in advance, because most rows leave the screen
   * before their third photo.
   */
  protected readonly furthest = linkedSignal<number, number>({
    source: this.index,
    // There is no earlier value at first, hence the 0. When the index goes from 0 to 2 and back to
    // 0, this stays 2, so the pictures up to index 3 remain in place instead of being removed and
    // loaded again.
    computation: (index, before) => Math.max(index, before?.value ?? 0),
  });
  /**
   * The effect is spread last, so its settings win over those before it.
   */
  protected readonly options = { autoplay: true, speed: 700, ...fadeSlideEffect };
}
