import { Pipe, type PipeTransform } from '@angular/core';
import { awardBadge } from './award-badge';

/** The address of the badge for the award that a venue holds this year, if it does. */
@Pipe({ name: 'isAwardWinningVenue' })
export class IsAwardWinningVenuePipe implements PipeTransform {
  readonly transform = awardBadge;
}
