import { Component, input } from '@angular/core';
import type { ChosenOptionGroup } from '../ticket-choice';

/** What one attendee takes of each option group; closes with the groups, each with its choice. */
@Component({ selector: 'zelk-additional-options-select', template: '' })
export class AdditionalOptionsSelectComponent {
  readonly variationName = input.required<string>();
  readonly additionalOptions = input.required<ChosenOptionGroup[]>();
}
