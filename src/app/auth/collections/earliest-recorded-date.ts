import { dayjs } from 'app/core/utils/helpers/dates';

/**
 * The app only requests tickets and attendances for events after this time, in milliseconds. It lies 60 days in the
 * past, since the backend finds a postponed event by its original date.
 */
export const earliestRecordedDate = () => dayjs().subtract(60, 'days').valueOf();
