import { Pipe, type PipeTransform } from '@angular/core';
import type { UserEvent } from 'app/api/models/user-event';

/** Sorts the user's events by their date, the earliest first. */
@Pipe({ name: 'eventsByDate' })
export class EventsByDatePipe implements PipeTransform {
  transform<T extends UserEvent>(userEvents: readonly T[]): T[] {
    return userEvents.toSorted((one, other) => (one.eventDate ?? 0) - (other.eventDate ?? 0));
  }
}
