/** A quick link on a venue's card in the trending tab. */
export type SliderCardEvent = 'HOURS' | 'OFFERS' | 'LIST' | 'DIRECTIONS' | 'BOOKING';
