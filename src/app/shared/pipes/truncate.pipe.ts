import { Pipe, type PipeTransform } from '@angular/core';

/** Shortens a text: `title | truncate: [30]` ends in "...", `title | truncate: [30, 'more']` in " - more". */
@Pipe({ name: 'truncate' })
export class TruncatePipe implements PipeTransform {
  transform<T extends string | null | undefined>(text: T, [limit = 20, word]: (number | string)[]): T | string {
    const length = parseInt(String(limit), 10);
    if (!text || !(text.length > length)) return text;
    const withoutHalfEmoji = text.slice(0, length).replace(/[\uD800-\uDBFF]$/, '');
    return withoutHalfEmoji + (word === undefined ? '...' : ` - ${word}`);
  }
}
