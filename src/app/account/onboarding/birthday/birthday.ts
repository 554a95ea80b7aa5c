/** The texts in the three fields of a birthday. */
export interface Birthday {
  day: string;
  month: string;
  year: string;
}

export type BirthdayField = keyof Birthday;

/** What the form does after the user has changed a field. */
interface Reaction {
  wrong?: BirthdayField;
  /** The field that gets the focus next. */
  focus?: BirthdayField;
  /** Whether the date is complete and valid. If undefined, the form keeps the previous value. */
  isReady?: boolean;
}

const firstYear = 1900;

/**
 * What the form does after the user has changed `field`: show an error, focus the next field or accept the date.
 * Returns an empty object while the field is incomplete.
 */
export function afterChange(field: BirthdayField, date: Birthday, today = new Date()): Reaction {
  const { day, month, year } = date;
  const isFull = day && month && year;
  if (date[field] === '0' && field !== 'year') return refuse(field);
  switch (field) {
    case 'day':
      if (day.length < 2 && !/[3-9]/.test(day)) return {};
      if (!isBetween(day, 1, 31)) return refuse('day');
      return isFull ? { isReady: true } : { focus: 'month' };
    case 'month':
      if (month.length < 2 && !/[2-9]/.test(month)) return {};
      if (!isInMonth(day, month)) return refuse('month');
      return isFull ? { isReady: true } : { focus: 'year' };
    case 'year': {
      if (year.length < 4) return {};
      const wrong = isBetween(year, firstYear, today.getFullYear()) ? wrongField(date) : 'year';
      return wrong ? refuse(wrong) : { isReady: true };
    }
  }
}

/** The first field that is missing or makes the date invalid; null for a valid date. */
export function wrongField({ day, month, year }: Birthday): BirthdayField | null {
  if (!day) return 'day';
  if (!month) return 'month';
  if (!isBetween(day, 1, 31)) return 'day';
  if (!isInMonth(day, month)) return 'month';
  return isBetween(year, firstYear, 9999) && exists(day, month, year) ? null : 'year';
}

/** "YYYY-MM-DD" */
export const constructDateString = ({ day, month, year }: Birthday) =>
  [year, month.padStart(2, '0'), day.padStart(2, '0')].join('-');

const refuse = (field: BirthdayField): Reaction => ({ wrong: field, focus: field, isReady: false });

const isBetween = (text: string, least: number, most: number) =>
  /^\d+$/.test(text) && Number(text) >= least && Number(text) <= most;

const daysIn = (month: number, year: number) => new Date(year, month, 0).getDate();

/** Whether the month has this day. Allows 29 February, since the year is typed last. */
const isInMonth = (day: string, month: string) => isBetween(month, 1, 12) && isBetween(day, 1, daysIn(+month, 2000));

const exists = (day: string, month: string, year: string) => +day <= daysIn(+month, +year);
