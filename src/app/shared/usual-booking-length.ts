/** Default length in minutes of a booking for which the app has found a free table. */
export const usualMinutesAtTable = 120;

/** Default length in minutes of a booking for which the venue still has to choose a table. */
export const usualMinutesOfRequest = 90;
