/** From 0 for Sunday to 6 for Saturday; 7 every day, 8 weekdays, 9 weekends, -1 various dates. */
export type DayCode = number;
