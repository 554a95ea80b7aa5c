import { Pipe, type PipeTransform } from '@angular/core';
import { shortTime, toMinutes } from './opening-hours';

/** Writes an hour in short: 17 is "5pm", and 17.5 is "5:30pm". */
@Pipe({ name: 'timeIntToString', pure: false })
export class TimeIntToStringPipe implements PipeTransform {
  transform(hour: number | null | undefined): string | null | undefined {
    return hour == null ? hour : shortTime(toMinutes(hour));
  }
}
