import { dateText } from 'app/core/utils/helpers/date-texts';

const clock = /^([01]\d|2[0-3]):\d\d(:\d\d)?$/;

/** Formats "21:05" as "9:05pm". Returns any other text unchanged. */
export function timeString(time: string | null | undefined): string {
  return (time ?? '').replace(clock, (hours) => dateText(`2000-01-01T${hours}`, 'h:mma'));
}

/** Returns "9:00pm - 10:30pm", or a single time if the other one is missing. */
export function timeSpan(start: string | null | undefined, end: string | null | undefined): string {
  return [start, end].filter(Boolean).map(timeString).join(' - ');
}
