import { Pipe, type PipeTransform } from '@angular/core';
import { plainLetters } from 'app/core/utils/helpers/text';

/** Returns the records that contain the search term anywhere: `venues() | search: term()`. */
@Pipe({ name: 'search' })
export class SearchPipe implements PipeTransform {
  transform<T>(list: T[] | null | undefined, term: string | null | undefined): T[] | null {
    if (!list) return null;
    // Phone keyboards add a space after a completed word and use curly apostrophes: ignore both.
    const wanted = plainLetters(term?.trim() ?? '');
    return wanted ? list.filter((item) => plainLetters(JSON.stringify(item)).includes(wanted)) : list;
  }
}
