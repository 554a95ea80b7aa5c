/** A venue's opening hours on one day. Times are decimal numbers: 17.5 is 17:30, and 0 is midnight. */
export interface DayHours {
  open?: number | null;
  close?: number | null;
  closed?: boolean | null;
  /** Whether the venue is open around the clock on this day. */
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
