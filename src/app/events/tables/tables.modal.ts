import { Component, input } from '@angular/core';
import type { BookableTable } from 'app/api/models/booking';
import type { PagedList } from 'app/api/models/paged-list';
import type { AnyEvent } from '../any-event';

/** The tables that an event offers. */
@Component({ selector: 'tables-modal', template: '' })
export class TablesModalComponent {
  readonly tables = input<PagedList<BookableTable> | null>();
  readonly event = input.required<AnyEvent>();
}
