import {
  Component,
  DestroyRef,
  Directive,
  ElementRef,
  ViewEncapsulation,
  afterNextRender,
  afterRenderEffect,
  booleanAttribute,
  computed,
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
 * Slides to swipe through, one at a time by default. `options` are those of Swiper:
 *
 *     <carousel bullets [(index)]="page" [options]="{ autoplay: true }">
 *       <carousel-slide>...</carousel-slide>
 *       <carousel-slide>...</carousel-slide>
 *     </carousel>
 *
 * The bullets have the text's colour. `--bullets-bottom` is their distance from the lower edge.
 */
@Component({
  selector: 'carousel',
  template: `
    <div class="swiper-wrapper"><ng-content /></div>
    @if (bullets() && slides().length > 1) {
      <div class="carousel-bullets" aria-hidden="true">
        @for (slide of slides(); track slide) {
          <span [class.active]="$index === index()" [class.far]="!nearBullets().includes($index)"></span>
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

  /** Index of the current slide. Setting it moves to that slide. */
  readonly index = model(0);
  readonly options = input<SwiperOptions>({});
  readonly bullets = input(false, { transform: booleanAttribute });
  /**
   * Whether to start Swiper only at the first touch. That saves time in long lists, where most carousels are never
   * touched.
   */
  readonly startOnTouch = input(false, { transform: booleanAttribute });

  protected readonly slides = contentChildren(CarouselSlide);
  /** Indexes of the bullets to show: at most nine, around the current slide. */
  protected readonly nearBullets = computed(() => {
    const first = Math.max(0, Math.min(this.index() - 4, this.slides().length - 9));
    return [0, 1, 2, 3, 4, 5, 6, 7, 8].map((bullet) => first + bullet);
  });
  private swiper?: Swiper;

  constructor() {
    afterNextRender(() => {
      if (!this.startOnTouch()) return this.start();
      // Start Swiper in the capture phase, before the event reaches Swiper's own listener. So the first touch can
      // already swipe.
      this.element.addEventListener('pointerdown', () => this.start(), { capture: true, once: true });
    });
    // When slides are added or removed, stay at the current index.
    afterRenderEffect(() => {
      this.slides();
      this.settle(untracked(this.index));
    });
    afterRenderEffect(() => {
      const index = this.index();
      if (this.swiper && this.swiper.realIndex !== index) this.swiper.slideTo(index);
    });
    effect((onCleanup) => {
      this.index(); // a new slide restarts the timer, so that each slide is shown for its full time
      const { autoplay, speed = 300 } = this.options();
      if (!autoplay || isMotionReduced()) return;
      const { delay = 3000 } = autoplay === true ? {} : autoplay;
      let timer: ReturnType<typeof setInterval> | undefined;
      let isInView = false;
      const wait = () => {
        clearInterval(timer);
        if (isInView) timer = setInterval(() => this.playOn(speed), delay + speed);
      };
      // Ionic doesn't notify a page's components when the user leaves the page, so ask the browser whether the
      // carousel is visible.
      const stopWatching = watchVisibility(this.element, (inView) => {
        isInView = inView;
        wait();
      });
      document.addEventListener('ionModalWillDismiss', wait);
      onCleanup(() => {
        stopWatching();
        document.removeEventListener('ionModalWillDismiss', wait);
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

  /**
   * Updates Swiper after the slides have changed. Its own `update()` would report an intermediate slide, as if the
   * user had swiped to it.
   */
  private settle(index: number): void {
    this.swiper?.updateSize();
    this.swiper?.updateSlides();
    this.swiper?.checkOverflow();
    this.swiper?.slideTo(index, 0);
  }

  /**
   * Moves to the next slide, unless the user is touching the carousel, has moved the keyboard focus into it, or can't
   * see it.
   */
  private playOn(speed: number): void {
    const { swiper } = this;
    const isHeld = swiper?.touchEventsData.isTouched || this.element.querySelector('.by-keyboard :focus');
    const isCovered = this.element.closest('ion-router-outlet[aria-hidden=true]');
    if (!swiper?.slides.length || document.hidden || isHeld || isCovered) return;
    const next = (swiper.activeIndex + 1) % swiper.slides.length;
    if (next || swiper.params.effect === 'fade') swiper.slideTo(next, speed);
    else void this.beginAgain(swiper, speed);
  }

  /** After the last slide, fades to the first one. Sliding back would pass all the other slides. */
  private async beginAgain(swiper: Swiper, speed: number): Promise<void> {
    const slides = swiper.wrapperEl;
    await slides.animate({ opacity: 0 }, speed).finished;
    if (swiper.destroyed) return;
    swiper.slideTo(0, 0);
    slides.animate({ opacity: [0, 1] }, speed);
  }

  /** Shows the slide that gets the keyboard focus. */
  protected follow(event: FocusEvent): void {
    const target = event.target as Element;
    if (!target.matches('.by-keyboard *')) return;
    // A slide may contain another carousel, so look only at this carousel's own slides.
    const slides = [...this.element.querySelectorAll(':scope > .swiper-wrapper > carousel-slide')];
    const slide = slides.findIndex((each) => each.contains(target));
    if (slide >= 0) this.index.set(slide);
  }
}
