import { Injectable, Pipe, type PipeTransform } from '@angular/core';
import { dayjs } from 'app/core/utils/helpers/dates';

type Moment = string | number | Date;

/** The text of a date range, such as "5th Mar 8:00pm - 11:30pm", or with the mode "date" "March 5th - 9th". */
@Injectable({ providedIn: 'root' })
@Pipe({ name: 'twoDatesDisplay' })
export class TwoDatesDisplayPipe implements PipeTransform {
  transform<Start extends Moment | null | undefined>(start: Start, end?: Moment | null, mode?: 'date'): Start | string {
    if (!start || !end) return start;
    const [startFormat, endFormat] = mode ? dateFormats(start, end) : timeFormats(start, end);
    const startText = dayjs(start).format(startFormat);
    return endFormat ? `${startText} - ${dayjs(end).format(endFormat)}` : startText;
  }
}

function dateFormats(start: Moment, end: Moment): [start: string, end?: string] {
  if (isSameDay(start, end)) return ['Do MMMM'];
  if (isNextDay(start, end) || !isSameMonth(start, end)) return ['Do MMM', 'Do MMM'];
  return ['MMMM Do', 'Do'];
}

function timeFormats(start: Moment, end: Moment): [start: string, end: string] {
  if (isSameDay(start, end) || isNextDay(start, end)) return ['Do MMM h:mma', 'h:mma'];
  return isSameMonth(start, end) ? ['MMMM Do h:mma', 'Do h:mma'] : ['Do MMM', 'Do MMM'];
}

const isSameDay = (start: Moment, end: Moment) => dayjs(start).isSame(end, 'day');
const isNextDay = (start: Moment, end: Moment) => dayjs(start).add(1, 'day').isSame(end, 'day');
const isSameMonth = (start: Moment, end: Moment) => dayjs(start).isSame(end, 'month');
