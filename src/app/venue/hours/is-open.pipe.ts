/*
 * Passes a venue's hours and the current time to isOpen. The pipe is pure, so it runs again for
 * another venue object.
 */
import { Pipe, type PipeTransform } from '@angular/core';
import type { Entity } from 'app/api/models/entity';
import { isOpen } from './opening-hours';

/** `@if (venue | isOpen)` */
@Pipe({ name: 'isOpen' })
export class IsOpenPipe implements PipeTransform {
  /**
   * Without a venue or its hours, the result is false.
   */
  transform(venue: Pick<Entity, 'openHours'> | null | undefined): boolean {
    return isOpen(venue?.openHours, new Date());
  }
}
