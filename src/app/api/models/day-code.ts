/**
 * A weekday from 0 for Sunday to 6 for Saturday, or a group of days: 7 for every day, 8 for weekdays, 9 for weekends,
 * -1 for various dates.
 */
export type DayCode = number;
