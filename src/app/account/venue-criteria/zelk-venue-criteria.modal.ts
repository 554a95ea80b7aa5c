import { Component } from '@angular/core';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';

@Component({
  selector: 'zelk-venue-criteria',
  imports: [SharedModule, ModalHeader],
  template: `<modal-header title="Zelk Verified" />`,
})
export class ZelkVenueCriteriaComponent {}
