/** The hours of one day. A fraction of an hour gives its minutes: 17.5 is 17:30, and 0 is midnight. */
export interface DayHours {
  open?: number | null;
  close?: number | null;
  closed?: boolean | null;
  /** Open around the clock. */
  fullDay?: boolean | null;
  vibe?: string | null;
  walkInWaitTimeInMins?: number | null;
}

/** A venue's opening hours by weekday. */
export interface OpenHours {
  monday?: DayHours | null;
  tuesday?: DayHours | null;
  wednesday?: DayHours | null;
  thursday?: DayHours | null;
  friday?: DayHours | null;
  saturday?: DayHours | null;
  sunday?: DayHours | null;
}
