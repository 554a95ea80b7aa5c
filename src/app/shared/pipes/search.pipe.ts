import { Pipe, type PipeTransform } from '@angular/core';
import { plainLetters } from 'app/core/utils/helpers/text';

/** Keeps the records that hold the term anywhere: `venues() | search: term()`. */
@Pipe({ name: 'search' })
export class SearchPipe implements PipeTransform {
  transform<T>(list: T[] | null | undefined, term: string | null | undefined): T[] | null {
    if (!list) return null;
    // Keyboards add a blank to a word that they complete, and bend its apostrophe.
    const wanted = plainLetters(term?.trim() ?? '');
    return wanted ? list.filter((item) => plainLetters(JSON.stringify(item)).includes(wanted)) : list;
  }
}
