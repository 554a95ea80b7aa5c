import { Component, input } from '@angular/core';
import type { OwnEvent } from 'app/organisers/my-events/own-event';

/** What comes with an event that the user goes to, section by section. */
@Component({ selector: 'own-event-sections', template: '' })
export class OwnEventSections {
  readonly ownEvent = input.required<OwnEvent>();

  /** The user may have got tickets or tables on another page. */
  readAgain(): void {
    return;
  }
}
