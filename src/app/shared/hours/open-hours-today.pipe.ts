import { Pipe, type PipeTransform } from '@angular/core';
import { now } from 'app/core/clock';
import { translate } from 'app/core/language/texts';
import { dayNames } from 'app/core/utils/helpers/date-texts';
import { weekdays } from 'app/core/utils/helpers/weekday';
import { type VenueWithHours, clockTime, hoursOfDay, nextChange, shortTime } from './opening-hours';

/**
 * Writes a venue's opening hours:
 * - `venue | openHoursToday`: today's hours, "9:00 am - 5:00 pm"
 * - `venue | openHoursToday: false : 1`: the hours on Monday (0 is Sunday)
 * - `venue | openHoursToday: true`: the time when the venue next opens or closes, "until Mon, 9:00 am"
 * - `venue | openHoursToday: 'card'`: the same in short, "until Mon 9am"
 */
@Pipe({ name: 'openHoursToday', pure: false })
export class OpenHoursTodayPipe implements PipeTransform {
  transform(venue: VenueWithHours, short: boolean | 'card' = false, weekday?: number | null): string | null {
    const day = hoursOfDay(venue, now(), weekday);
    if (!day) return null;
    if (typeof day === 'string') return translate(day);
    if (!short) return `${clockTime(day.open)} - ${clockTime(day.close)}`;

    const change = nextChange(venue, now());
    if (!change) return null;
    if (!change.weekday) return translate('ENTITY.HOURS.until', { time: clockTime(change.time) });
    const name = dayNames(weekdays.indexOf(change.weekday), true);
    return short === 'card'
      ? translate('ENTITY.HOURS.untilDayShort', { day: name, time: shortTime(change.time) })
      : translate('ENTITY.HOURS.untilDay', { day: name, time: clockTime(change.time) });
  }
}
