/** Default length in minutes of a booking for which the user has picked one of the venue's free tables. */
export const usualMinutesAtTable = 120;

/** Default length in minutes of a booking that the user has requested from the venue. */
export const usualMinutesOfRequest = 90;
