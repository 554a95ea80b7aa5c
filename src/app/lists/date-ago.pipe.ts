import { Pipe, type PipeTransform } from '@angular/core';
import { now } from 'app/core/clock';
import { language, translate } from 'app/core/language/texts';

const seconds = {
  year: 31_536_000,
  month: 2_592_000,
  week: 604_800,
  day: 86_400,
  hour: 3600,
  minute: 60,
  second: 1,
};

/** How long ago a list was changed, in whole units: "3 weeks ago". */
@Pipe({ name: 'dateAgo', pure: false })
export class DateAgoPipe implements PipeTransform {
  transform<T extends string | number | null | undefined>(moment: T): T | string {
    const time = moment ? new Date(moment).getTime() : NaN;
    if (isNaN(time)) return moment;
    const age = Math.trunc((now().getTime() - time) / 1000);
    // The age can be negative: the clock that has set the time may be ahead of this device's.
    if (age < 29) return translate('DATES.justNow');
    const [unit, length] = Object.entries(seconds).find(([, length]) => age >= length)!;
    return new Intl.RelativeTimeFormat(language()).format(-Math.floor(age / length), unit as keyof typeof seconds);
  }
}
