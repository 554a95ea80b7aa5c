import 'app/core/utils/helpers/zone-table';

/**
 * The time functions for bookings. Importing this file also loads the table of time zones, which bookings always need:
 * their times are in the venue's time zone.
 */
export * from 'app/core/utils/helpers/place-clock';
