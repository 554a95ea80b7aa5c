import { Pipe, type PipeTransform } from '@angular/core';
import { now } from 'app/core/clock';
import { type VenueWithHours, isOpen } from './opening-hours';

/** `@if (venue | isOpen)` */
@Pipe({ name: 'isOpen', pure: false })
export class IsOpenPipe implements PipeTransform {
  transform(venue: VenueWithHours): boolean {
    return isOpen(venue, now());
  }
}
