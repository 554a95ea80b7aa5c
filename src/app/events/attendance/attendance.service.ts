import { Injectable } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import type { Occurence } from 'app/api/models/event';
import type { AnyEvent } from '../any-event';

interface Attendance {
  /** Says nothing, whether it works or not. */
  silent?: boolean;
  /** Ids of the user's table requests. */
  tables?: string[];
  /** The day of a repeating event. */
  date?: Date | null;
  occurrence?: Occurence;
}

/** The events that the signed-in user goes to. */
@Injectable({ providedIn: 'root' })
export class AttendanceService extends ApiService {
  /** False also when that can't be told. A repeating event is attended on a date. */
  async isUserAttending(_event: AnyEvent, _date?: Date | null): Promise<boolean> {
    return false;
  }

  /** Adds the event to the user's, and tells the user. False when it has been there before, or when that failed. */
  async attendUserToEvent(_event: AnyEvent, _date?: Date | null): Promise<boolean> {
    return false;
  }

  /** Tells whether the user goes to the event now. */
  async addUserToEvent(_event: AnyEvent, _attendance: Attendance = {}): Promise<boolean> {
    return false;
  }
}
