import { Component, input } from '@angular/core';
import type { SpecialOffer } from 'app/api/models/offer';
import type { PagedList } from 'app/api/models/paged-list';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';

/** The offers of a venue or the rewards of a loyalty card, page by page. Answers with the one that the user picks. */
@Component({
  selector: 'offers-list-modal',
  imports: [ModalHeader],
  template: `<modal-header />`,
})
export class OffersListModalComponent {
  /** Without them, those of the venue are read. */
  readonly offers = input<PagedList<SpecialOffer>>();
  readonly entityId = input<string>();
  readonly type = input('OFFER');
}
