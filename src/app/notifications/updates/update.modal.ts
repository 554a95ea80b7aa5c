import { Component, input } from '@angular/core';
import type { Update } from 'app/api/models/update';

/** A piece of news of a venue, a promoter or an event. */
@Component({ selector: 'update-modal', template: '' })
export class UpdateModalComponent {
  readonly update = input<Update>();
  /** The picture's whole address. */
  readonly image = input<string | null>();
}
