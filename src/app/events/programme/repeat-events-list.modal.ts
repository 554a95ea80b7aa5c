import { Component, input } from '@angular/core';

/** All weekly events of a venue or a promoter. */
@Component({ selector: 'repeat-events-list', template: '' })
export class RepeatEventsListComponent {
  readonly entityId = input<string>();
  readonly promoterId = input<string>();
}
