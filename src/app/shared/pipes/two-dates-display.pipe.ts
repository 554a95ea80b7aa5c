import { Injectable, Pipe, type PipeTransform } from '@angular/core';
import { dateRange } from 'app/core/utils/helpers/date-texts';

@Injectable({ providedIn: 'root' })
@Pipe({ name: 'twoDatesDisplay', pure: false })
export class TwoDatesDisplayPipe implements PipeTransform {
  readonly transform = dateRange;
}
