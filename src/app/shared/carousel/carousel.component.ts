import {
  Component,
  DestroyRef,
  Directive,
  ElementRef,
  ViewEncapsulation,
  afterNextRender,
  booleanAttribute,
  contentChildren,
  effect,
  inject,
  input,
  model,
} from '@angular/core';
import Swiper from 'swiper';
import { Autoplay, EffectFade, Keyboard } from 'swiper/modules';
import type { SwiperOptions } from 'swiper/types';
import { isMotionReduced } from '../reduced-motion';

@Directive({ selector: 'carousel-slide', host: { class: 'swiper-slide' } })
export class CarouselSlide {}

/**
 * Slides to swipe through, one at a time unless the options of `swiper` say otherwise:
 *
 *     <carousel bullets [(index)]="page" [options]="{ autoplay: true }">
 *       <carousel-slide>...</carousel-slide>
 *       <carousel-slide>...</carousel-slide>
 *     </carousel>
 *
 * Bullets have the colour of the text and stand `--bullets-bottom` above the lower edge.
 */
@Component({
  selector: 'carousel',
  template: `
    <div class="swiper-wrapper"><ng-content /></div>
    @if (bullets() && slides().length > 1) {
      <div class="carousel-bullets" aria-hidden="true">
        @for (slide of slides(); track slide) {
          <span [class.active]="$index === index()"></span>
        }
      </div>
    }
  `,
  styleUrl: './carousel.component.scss',
  encapsulation: ViewEncapsulation.None,
  host: { class: 'swiper' },
})
export class Carousel {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** The slide in front; a new value moves there. */
  readonly index = model(0);
  readonly options = input<SwiperOptions>({});
  readonly bullets = input(false, { transform: booleanAttribute });
  /** Costs next to nothing until it is touched: most cards of a long list never are. */
  readonly startOnTouch = input(false, { transform: booleanAttribute });

  protected readonly slides = contentChildren(CarouselSlide);
  private swiper?: Swiper;

  constructor() {
    afterNextRender(() => {
      if (!this.startOnTouch()) return this.start();
      // Before the touch reaches the carousel itself, so that it counts already.
      this.element.addEventListener('pointerdown', () => this.start(), { capture: true, once: true });
    });
    effect(() => {
      const index = this.index();
      if (this.swiper && this.swiper.realIndex !== index) this.swiper.slideTo(index);
    });
    inject(DestroyRef).onDestroy(() => this.swiper?.destroy(true, false));
  }

  private start(): void {
    const options = this.options();
    this.swiper = new Swiper(this.element, {
      modules: [Autoplay, EffectFade, Keyboard],
      observer: true, // slides may come later
      initialSlide: this.index(),
      ...options,
      autoplay: !isMotionReduced() && options.autoplay,
      on: { slideChange: ({ realIndex }) => this.index.set(realIndex) },
    });
  }
}
