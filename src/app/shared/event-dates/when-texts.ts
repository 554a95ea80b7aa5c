import { now } from 'app/core/clock';
import { translate } from 'app/core/language/texts';
import { dateText, niceDate } from 'app/core/utils/helpers/date-texts';
import { dayOf } from 'app/core/utils/helpers/place-clock';
import type { When } from './when-is';

/** Returns "Until Sunday 17 May" for an event that began on an earlier day. Otherwise, or without an end, null. */
export function untilWhen(when: When | null): string | null {
  if (!when?.end || when.day >= dayOf(now(), when.place)) return null;
  return translate('DATES.until', { date: dateText(when.end, 'dddd D MMM', when.place) });
}

/** The month under which a list shows an event. Events that have already begun are shown under the current month. */
export function monthOf({ start, place }: When): string {
  return dateText(start > now() ? start : now(), 'MMMM', place);
}

/**
 * Returns when an event begins, such as "Tomorrow at 8:00 pm", or until when it lasts if it began on an earlier day.
 * If the event no longer takes place on the day that the user chose, returns a text that says so.
 */
export function niceWhen(when: When): string {
  if (when.hasChanged) return translate('DATES.changed');
  return untilWhen(when) ?? niceDate(when.start, when.place);
}
