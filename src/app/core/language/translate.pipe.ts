import { Pipe, type PipeTransform } from '@angular/core';
import { translate } from './texts';

/** `{{ 'COMMON.copy' | translate }}`. It is impure because the same key has another text in another language. */
@Pipe({ name: 'translate', pure: false })
export class TranslatePipe implements PipeTransform {
  readonly transform = translate;
}
