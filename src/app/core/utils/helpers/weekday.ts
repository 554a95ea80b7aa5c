import { type Place, wallClock } from './place-clock';

/** The weekdays from Sunday (0) to Saturday (6). Records of opening hours use the same names. */
export const weekdays = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'] as const;
export type Weekday = (typeof weekdays)[number];

/** Returns the weekday at a place. */
export const weekdayAt = (place: Place | null | undefined, moment: Date): Weekday =>
  weekdays[wallClock(place, moment).day()];
