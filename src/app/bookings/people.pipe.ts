import { Pipe, type PipeTransform } from '@angular/core';
import { translate } from 'app/core/language/texts';

/** "1 person", "4 people". Impure, since the texts in the user's language may load later than the number. */
@Pipe({ name: 'people', pure: false })
export class PeoplePipe implements PipeTransform {
  readonly transform = peopleText;
}

export function peopleText(people: number | null | undefined): string {
  if (!people) return String(people ?? '');
  return `${people} ${translate(people > 1 ? 'BOOKING.people' : 'BOOKING.person')}`;
}
