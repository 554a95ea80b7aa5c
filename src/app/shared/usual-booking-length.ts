/** Default length in minutes of a booking for which the app has found a free table. */
export const usualMinutesAtTable = 120;

/** Default length in minutes of a booking request, for which the venue chooses the table. */
export const usualMinutesOfRequest = 90;
