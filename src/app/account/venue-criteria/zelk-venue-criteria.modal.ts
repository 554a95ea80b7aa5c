import { Component, signal } from '@angular/core';
import { translate } from 'app/core/language/texts';
import { injectStatusBarStyle } from 'app/core/utils/status-bar-style';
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

/** Explains how the app chooses its venues. */
@Component({
  selector: 'zelk-venue-criteria',
  imports: [SharedModule, Carousel, CarouselSlide, CloseButton],
  templateUrl: './zelk-venue-criteria.modal.html',
  styleUrl: './zelk-venue-criteria.modal.scss',
})
export class ZelkVenueCriteriaComponent {
  protected readonly slideContent = pictures.map((picture, index) => ({
    title: translate(`MODALS.ZELK_VENUES.${index}.title`),
    subtitle: translate(`MODALS.ZELK_VENUES.${index}.content`),
    image: `assets/image/${picture}.jpg`,
  }));
  /** The index of the visible picture, and of its text. */
  protected readonly index = signal(0);
  protected readonly showContent = signal(false);
  /**
   * Whether the pictures after the first one may load. They wait until the first picture has loaded, so that they don't
   * slow it down.
   */
  protected readonly othersLoad = signal(false);
  protected readonly bgSlideOptions = fadeSlideEffect;

  /** Makes the status bar's text white, since the bar is on top of a dark picture. */
  constructor() {
    injectStatusBarStyle()(true);
  }

  ionViewDidEnter(): void {
    setTimeout(() => this.showContent.set(true), 100);
  }
}
