import { Component, booleanAttribute, input, output } from '@angular/core';

/** Asks which venue is missing. */
@Component({ selector: 'recommend-card', template: '' })
export class RecommendCardComponent {
  readonly showCard = input(true, { transform: booleanAttribute });
  readonly showItem = input(false, { transform: booleanAttribute });
  readonly showAltIcon = input(false, { transform: booleanAttribute });

  readonly openModalAction = output();
}
