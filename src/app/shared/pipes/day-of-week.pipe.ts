import { Injectable, Pipe, type PipeTransform } from '@angular/core';

type Day = number | string;

const weekdays = ['Sunday', 'Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday'];
const groups: Record<Day, string> = { '-1': 'Various Dates', 7: 'Everyday', 8: 'Weekdays', 9: 'Weekends' };

/** The names of day numbers: "Fri, Sat, Sun". A list is brought into the order of its text. */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'dayOfWeek' })
export class DayOfWeekPipe implements PipeTransform {
  transform(days: Day | Day[] | null | undefined, short = false): string {
    if (!Array.isArray(days)) return dayName(days ?? 7, short);
    if (!days.length) return groups[7];
    days.sort((a, b) => Number(a) - Number(b));
    if (Number(days[0]) === 0) days.push(days.shift()!);
    return days.map((day) => dayName(day, short)).join(', ');
  }
}

/** Only weekdays have a short name: "Wee" would mean both "Weekdays" and "Weekends". */
function dayName(day: Day, short: boolean): string {
  const weekday = weekdays[Number(day)];
  return (short ? weekday?.slice(0, 3) : weekday) ?? groups[day] ?? '';
}
