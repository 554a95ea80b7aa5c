/** The days as opening hours name them; 0 is Sunday. */
export const weekdays = ['sunday', 'monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday'] as const;
export type Weekday = (typeof weekdays)[number];

export const todaysName = (): Weekday => weekdays[new Date().getDay()];
