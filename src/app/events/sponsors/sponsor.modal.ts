import { Component, input } from '@angular/core';
import type { Sponsor } from 'app/api/models/page-sections';

/** One sponsor of an event. */
@Component({ selector: 'sponsor-modal', template: '' })
export class SponsorModalComponent {
  readonly sponsor = input.required<Sponsor>();
}
