import {
  Component,
  DestroyRef,
  Directive,
  ElementRef,
  ViewEncapsulation,
  afterNextRender,
  afterRenderEffect,
  booleanAttribute,
  contentChildren,
  effect,
  inject,
  input,
  model,
  untracked,
} from '@angular/core';
import Swiper from 'swiper';
import { EffectFade, Keyboard } from 'swiper/modules';
import type { SwiperOptions } from 'swiper/types';
import { isMotionReduced } from '../reduced-motion';
import { watchVisibility } from '../visibility';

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
  host: { class: 'swiper', '(focusin)': 'follow($event)' },
})
export class Carousel {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /** The slide in front; a new value moves there. */
  readonly index = model(0);
  readonly options = input<SwiperOptions>({});
  readonly bullets = input(false, { transform: booleanAttribute });
  /** Costs next to nothing until it is touched: most cards of a long list never are. */
  readonly startOnTouch = input(false, { transform: booleanAttribute });
  /** While the user is on another page nothing moves by itself; a whole slide awaits the return. */
  readonly resting = input(false, { transform: booleanAttribute });

  protected readonly slides = contentChildren(CarouselSlide);
  private swiper?: Swiper;

  constructor() {
    afterNextRender(() => {
      if (!this.startOnTouch()) return this.start();
      // Before the touch reaches the carousel itself, so that it counts already.
      this.element.addEventListener('pointerdown', () => this.start(), { capture: true, once: true });
    });
    // Slides may come and go around the one in front, which stays where it is.
    afterRenderEffect(() => {
      this.slides();
      this.resting();
      this.settle(untracked(this.index));
    });
    afterRenderEffect(() => {
      const index = this.index();
      if (this.swiper && this.swiper.realIndex !== index) this.swiper.slideTo(index);
    });
    effect((onCleanup) => {
      this.index(); // each slide has its full time
      const { autoplay, speed = 300 } = this.options();
      if (!autoplay || this.resting() || isMotionReduced()) return;
      const { delay = 3000 } = autoplay === true ? {} : autoplay;
      let timer: ReturnType<typeof setInterval> | undefined;
      // A page that is left can't say so to its parts, and one below another page isn't told.
      const stopWatching = watchVisibility(this.element, (inView) => {
        clearInterval(timer);
        if (inView) timer = setInterval(() => this.playOn(), delay + speed);
      });
      onCleanup(() => {
        stopWatching();
        clearInterval(timer);
      });
    });
    inject(DestroyRef).onDestroy(() => this.swiper?.destroy(true, false));
  }

  private start(): void {
    this.swiper = new Swiper(this.element, {
      modules: [EffectFade, Keyboard],
      initialSlide: this.index(),
      ...this.options(),
      on: { slideChange: ({ realIndex }) => this.index.set(realIndex) },
    });
  }

  private settle(index: number): void {
    this.swiper?.updateSize();
    this.swiper?.updateSlides();
    this.swiper?.checkOverflow();
    this.swiper?.slideTo(index, 0);
  }

  /** After the last slide comes the first. Nothing moves under a finger, or away from who got there by keyboard. */
  private playOn(): void {
    const isHeld = this.swiper?.touchEventsData.isTouched || this.element.querySelector(':focus-visible');
    if (document.hidden || isHeld) return;
    this.index.update((index) => (index + 1) % (this.slides().length || 1));
  }

  /** Whoever goes from slide to slide by keyboard sees the one with the focus. */
  protected follow(event: FocusEvent): void {
    const target = event.target as Element;
    if (!target.matches(':focus-visible')) return;
    const slide = [...this.element.querySelectorAll('carousel-slide')].findIndex((each) => each.contains(target));
    if (slide >= 0) this.index.set(slide);
  }
}
