import { Injectable } from '@angular/core';

/** Entries in the phone's calendar. To be written: until then nothing is added. */
@Injectable({ providedIn: 'root' })
export class CalendarService {
  async addToCalendar(
    _title: string,
    _location: string,
    _start: Date,
    _end?: Date,
    _silent?: boolean,
    _ask?: boolean,
    _toast?: boolean,
  ): Promise<void> {}
}
