const clock = /^([01]\d|2[0-3]):(\d\d)(:\d\d)?$/;

/** "21:05" as "9:05pm"; other texts stay. */
export function timeString(time: string | null | undefined): string {
  return (time ?? '').replace(clock, (_, hour, minute) => {
    return `${Number(hour) % 12 || 12}:${minute}${Number(hour) < 12 ? 'am' : 'pm'}`;
  });
}

/** "9:00pm - 10:30pm", or the one time that is known. */
export function timeSpan(start: string | null | undefined, end: string | null | undefined): string {
  return [start, end].filter(Boolean).map(timeString).join(' - ');
}
