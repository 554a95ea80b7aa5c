import { Component, input } from '@angular/core';
import type { PushExtra } from '../push/push-payload';

/** A message to many, opened from its push. */
@Component({ selector: 'broadcast-modal', template: '' })
export class BroadcastModalComponent {
  readonly title = input<string>();
  readonly body = input<string>();
  readonly queryParams = input<PushExtra>();
}
