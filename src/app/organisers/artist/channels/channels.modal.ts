import { Component, input } from '@angular/core';
import type { Artist } from 'app/api/models/artist';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';

/** Where to listen to an artist. */
@Component({ selector: 'channels-modal', imports: [ModalHeader], template: `<modal-header title="Channels" />` })
export class ChannelsModalComponent {
  readonly artist = input.required<Artist>();
}
