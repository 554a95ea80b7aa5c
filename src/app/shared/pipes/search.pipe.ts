import { Pipe, type PipeTransform } from '@angular/core';

/** Keeps the records that hold the term anywhere: `venues() | search: term()`. */
@Pipe({ name: 'search' })
export class SearchPipe implements PipeTransform {
  transform<T>(list: T[] | null | undefined, term: string | null | undefined): T[] | null {
    if (!list) return null;
    if (!term) return list;
    const wanted = term.toLowerCase();
    return list.filter((item) => JSON.stringify(item).toLowerCase().includes(wanted));
  }
}
