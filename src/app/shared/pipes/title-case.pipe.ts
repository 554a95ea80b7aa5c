import { Pipe, type PipeTransform } from '@angular/core';
import { titleCase } from 'app/core/utils/helpers/text';

/** Begins each word with a capital letter: `'COMMON.share' | translate | titleCase`. */
@Pipe({ name: 'titleCase' })
export class TitleCasePipe implements PipeTransform {
  transform(text: string | null | undefined): string {
    return titleCase(text ?? '');
  }
}
