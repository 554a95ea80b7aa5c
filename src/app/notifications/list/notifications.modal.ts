import { Component, input } from '@angular/core';

/** The pushes that have come. */
@Component({ selector: 'notifications', template: '' })
export class NotificationsComponent {
  /** Shows only those about this. */
  readonly filterId = input<string>();
}
