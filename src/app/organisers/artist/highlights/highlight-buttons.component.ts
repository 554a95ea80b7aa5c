import { Component, input } from '@angular/core';
import type { Highlight } from 'app/api/models/media';

/** The groups of an artist's short videos, a round button for each. */
@Component({ selector: 'highlight-buttons', template: '' })
export class HighlightButtons {
  readonly highlights = input.required<Highlight[]>();
}
