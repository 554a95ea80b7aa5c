import { Component, DestroyRef, inject, signal } from '@angular/core';
import { injectTranslate } from 'app/core/language/translate';
import { PhoneService } from 'app/core/utils/phone.service';
import { CloseButton } from 'app/shared/buttons/close-button.component';
import { Carousel, CarouselSlide } from 'app/shared/carousel/carousel.component';
import { fadeSlideEffect } from 'app/shared/carousel/fade-slide-effect';
import { SharedModule } from 'app/shared/shared.module';

const pictures = [
  'onboarding/3',
  'categories/eyes',
  'categories/rooftop',
  'categories/sensory',
  'categories/best',
  'categories/tech',
  'categories/activities',
  'onboarding/7',
  'categories/lgbtq',
];

/** What makes a venue worthy of the guide. */
@Component({
  selector: 'zelk-venue-criteria',
  imports: [SharedModule, Carousel, CarouselSlide, CloseButton],
  templateUrl: './zelk-venue-criteria.modal.html',
  styleUrl: './zelk-venue-criteria.modal.scss',
})
export class ZelkVenueCriteriaComponent {
  private readonly translate = injectTranslate();

  protected readonly slideContent = pictures.map((picture, index) => ({
    title: this.translate(`MODALS.ZELK_VENUES.${index}.title`),
    subtitle: this.translate(`MODALS.ZELK_VENUES.${index}.content`),
    image: `assets/image/${picture}.jpg`,
  }));
  /** Of the picture and its text. */
  protected readonly index = signal(0);
  protected readonly showContent = signal(false);
  /** The first picture has the connection to itself. */
  protected readonly othersLoad = signal(false);
  protected readonly bgSlideOptions = fadeSlideEffect;

  /** The picture lies behind the status bar. */
  constructor() {
    const phone = inject(PhoneService);
    const isDark = phone.hasDarkHeader;
    phone.setStatusBarStyle(true);
    inject(DestroyRef).onDestroy(() => phone.setStatusBarStyle(isDark));
  }

  ionViewDidEnter(): void {
    setTimeout(() => this.showContent.set(true), 100);
  }
}
