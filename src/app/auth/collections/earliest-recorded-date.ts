import { dayjs } from 'app/core/utils/helpers/dates';

/**
 * The earliest start, in milliseconds, of the events for which to request the user's tickets and attendances. It lies
 * 60 days in the past: the backend searches by the original date, and the event may have been postponed since.
 */
export const earliestRecordedDate = () => dayjs().subtract(60, 'days').valueOf();
