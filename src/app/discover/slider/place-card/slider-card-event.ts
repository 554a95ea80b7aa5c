/** A quick link of a card on the slider. */
export type SliderCardEvent = 'HOURS' | 'OFFERS' | 'LIST' | 'DIRECTIONS' | 'BOOKING';
