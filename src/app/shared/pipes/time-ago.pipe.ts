import { Pipe, type PipeTransform } from '@angular/core';
import { now } from 'app/core/clock';
import { language } from 'app/core/language/texts';
import { dayjs } from 'app/core/utils/helpers/dates';

/** Writes how long ago a moment was: "5 minutes ago". */
@Pipe({ name: 'timeAgo', pure: false })
export class TimeAgoPipe implements PipeTransform {
  transform(moment: string | number | Date | null | undefined): string {
    if (!moment) return '';
    // The moment may come from a clock that is ahead of the phone's. Don't show it as a time in the future.
    return dayjs(Math.min(dayjs(moment).valueOf(), now().getTime()))
      .locale(language())
      .from(now());
  }
}
