import { Pipe, type PipeTransform } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { now } from 'app/core/clock';
import { isOpen } from './opening-hours';

/** `@if (venue | isOpen)` */
@Pipe({ name: 'isOpen', pure: false })
export class IsOpenPipe implements PipeTransform {
  transform(venue: Pick<Entity, 'openHours'> | null | undefined): boolean {
    return isOpen(venue?.openHours, now());
  }
}
