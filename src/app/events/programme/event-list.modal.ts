import { Component, input } from '@angular/core';

/** All upcoming events of a venue or a promoter. */
@Component({ selector: 'event-list', template: '' })
export class EventListComponent {
  readonly entityId = input<string>();
  readonly promoterId = input<string>();
}
