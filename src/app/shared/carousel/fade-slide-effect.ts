import type { SwiperOptions } from 'swiper/types';

/** Options of a carousel whose next slide fades in over the one before it. */
export const fadeSlideEffect: SwiperOptions = { effect: 'fade', fadeEffect: { crossFade: false } };
