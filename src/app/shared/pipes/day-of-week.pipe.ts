import { Injectable, Pipe, type PipeTransform } from '@angular/core';
import { dayNames } from 'app/core/utils/helpers/date-texts';

@Injectable({ providedIn: 'root' })
@Pipe({ name: 'dayOfWeek', pure: false })
export class DayOfWeekPipe implements PipeTransform {
  readonly transform = dayNames;
}
