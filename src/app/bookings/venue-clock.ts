import 'app/core/utils/helpers/zone-table';

/**
 * The time functions for bookings. This file loads the time zones at once, since users book in the venue's time zone.
 */
export * from 'app/core/utils/helpers/place-clock';
