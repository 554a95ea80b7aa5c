import { Pipe, type PipeTransform } from '@angular/core';
import { titleCase } from 'app/core/utils/helpers/text';

/** `'COMMON.share' | translate | titleCase` */
@Pipe({ name: 'titleCase' })
export class TitleCasePipe implements PipeTransform {
  transform(text: string | null | undefined): string {
    return titleCase(text ?? '');
  }
}
