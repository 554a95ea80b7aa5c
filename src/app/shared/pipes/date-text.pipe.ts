import { Pipe, type PipeTransform } from '@angular/core';
import { dateText } from 'app/core/utils/helpers/date-texts';

/** A date in the user's language: `{{ createdAt | dateText: 'D MMM' }}`. */
@Pipe({ name: 'dateText', pure: false })
export class DateTextPipe implements PipeTransform {
  readonly transform = dateText;
}
