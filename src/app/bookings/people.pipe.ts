import { Pipe, type PipeTransform } from '@angular/core';
import { injectTranslate } from 'app/core/language/translate';

/** "1 person", "4 people". Impure, since the user's language may come after the number. */
@Pipe({ name: 'people', pure: false })
export class PeoplePipe implements PipeTransform {
  private readonly translate = injectTranslate();

  transform(people: number | null | undefined): string {
    if (!people) return String(people ?? '');
    return `${people} ${this.translate(people > 1 ? 'BOOKING.people' : 'BOOKING.person')}`;
  }
}
