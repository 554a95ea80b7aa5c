const day = 24 * 3600 * 1000;

/** So many days from today, at an hour such as 19.5, on this machine's clock. */
export function inDays(days: number, hour = 12): Date {
  const date = new Date();
  date.setDate(date.getDate() + days);
  date.setHours(0, hour * 60, 0, 0);
  return date;
}

/** When the event that was put off should have taken place. */
export const firstDateOfPutOff = inDays(-9, 20).getTime();

export function daysAgo(days: number): string {
  return new Date(Date.now() - days * day).toISOString();
}

/** How many days away the next weekday is, 0 being Sunday; today counts. */
export function daysUntil(weekday: number): number {
  return (weekday - new Date().getDay() + 7) % 7;
}
