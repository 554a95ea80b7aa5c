import { dayjs } from 'app/core/utils/helpers/dates';

/**
 * How far back to ask for the user's tickets and attendances, in milliseconds. They are found by the date that the event
 * had at first, and it may have been put off since.
 */
export const earliestRecordedDate = () => dayjs().subtract(60, 'days').valueOf();
