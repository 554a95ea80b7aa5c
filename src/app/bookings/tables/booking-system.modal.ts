import { Component, input } from '@angular/core';
import type { Params } from '@angular/router';
import type { Entity } from 'app/api/models/entity';
import { injectTranslate } from 'app/core/language/translate';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

/** Finds a free table at a venue, and books it. */
@Component({
  selector: 'booking-system-modal',
  imports: [SharedModule, ModalHeader],
  template: `<modal-header [title]="translate('BOOKING.mainTitle')" />`,
})
export class BookingSystemModalComponent {
  protected readonly translate = injectTranslate();

  readonly place = input.required<Entity>();
  readonly params = input<Params | null>();
}
