import { Pipe, type PipeTransform } from '@angular/core';
import { now } from 'app/core/clock';
import { type VenueWithHours, isOpen } from './opening-hours';

/** Whether a venue is open now: `@if (venue | isOpen)`. */
@Pipe({ name: 'isOpen', pure: false })
export class IsOpenPipe implements PipeTransform {
  transform(venue: VenueWithHours): boolean {
    return isOpen(venue, now());
  }
}
