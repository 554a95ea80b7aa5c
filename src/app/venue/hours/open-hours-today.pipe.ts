import { Pipe, type PipeTransform } from '@angular/core';
import type { OpenHours } from 'app/api/models/opening-hours';
import { injectTranslate } from 'app/core/language/translate';
import { clockTime, hoursOfDay } from './opening-hours';

/**
 * The hours of today, or of a weekday (0 is Sunday): "9:00 am - 5:00 pm". In short until when it stays like this:
 * `{{ venue.openHours | openHoursToday: true }}` shows "until 5:00 pm".
 */
@Pipe({ name: 'openHoursToday' })
export class OpenHoursTodayPipe implements PipeTransform {
  private readonly translate = injectTranslate();

  transform(openHours: OpenHours | null | undefined, short = false, weekday?: number | null): string | null {
    const day = hoursOfDay(openHours, new Date(), weekday);
    if (!day) return null;
    if (typeof day === 'string') return this.translate(day);
    if (short) return `until ${clockTime(day.running ? day.close : day.open)}`;
    return `${clockTime(day.open)} - ${clockTime(day.close)}`;
  }
}
