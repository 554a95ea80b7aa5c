import { Pipe, type PipeTransform } from '@angular/core';
import { injectTranslate } from 'app/core/language/translate';

/** "1 person", "4 people". */
@Pipe({ name: 'people' })
export class PeoplePipe implements PipeTransform {
  private readonly translate = injectTranslate();

  transform(people: number | null | undefined): string {
    if (!people) return String(people ?? '');
    return `${people} ${this.translate(people > 1 ? 'BOOKING.people' : 'BOOKING.person')}`;
  }
}
