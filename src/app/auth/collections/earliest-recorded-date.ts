import { dayjs } from 'app/core/utils/helpers/dates';

/**
 * The start date from which to request the user's tickets and attendances, in milliseconds. The backend finds them by
 * the event's original date, and the event may have been postponed since.
 */
export const earliestRecordedDate = () => dayjs().subtract(60, 'days').valueOf();
