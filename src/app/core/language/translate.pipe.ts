import { Pipe, type PipeTransform } from '@angular/core';
import { translate } from './texts';

/** `{{ 'COMMON.copy' | translate }}`. The pipe is impure, because the text of a key changes with the language. */
@Pipe({ name: 'translate', pure: false })
export class TranslatePipe implements PipeTransform {
  readonly transform = translate;
}
