import { Component, input } from '@angular/core';

/** Invites the user to the mailing list. Answers the address to write to. */
@Component({ selector: 'zelk-mailing-list-modal', template: '' })
export class ZelkMailingListModalComponent {
  readonly userEmail = input<string | null>();
}
