/** Minutes that a table is booked for if the venue has set no length: it was chosen among the venue's free tables. */
export const usualMinutesAtTable = 120;

/** Minutes that a requested booking lasts if the venue has set no length. */
export const usualMinutesOfRequest = 90;
