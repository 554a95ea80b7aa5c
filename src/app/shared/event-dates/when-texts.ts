import { now } from 'app/core/clock';
import { translate } from 'app/core/language/texts';
import { dateText, niceDate } from 'app/core/utils/helpers/date-texts';
import { dayOf } from 'app/core/utils/helpers/place-clock';
import type { When } from './when-is';

/** "Until Sunday 17 May" for what has been on since an earlier day. */
export function untilWhen(when: When | null): string | null {
  if (!when?.end || when.day >= dayOf(now(), when.place)) return null;
  return translate('DATES.until', { date: dateText(when.end, 'dddd D MMM', when.place) });
}

/** The month under which an event stands in a list: what is on stands with today's events. */
export function monthOf({ start, place }: When): string {
  return dateText(start > now() ? start : now(), 'MMMM', place);
}

/** When an event begins, as friends say it, or until when it is still on. */
export function niceWhen(when: When): string {
  if (when.hasChanged) return translate('DATES.changed');
  return untilWhen(when) ?? niceDate(when.start, when.place);
}
