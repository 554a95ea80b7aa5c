import { Component } from '@angular/core';
import { SharedModule } from 'app/shared/shared.module';

/** All that the user has booked, at venues and events. */
@Component({
  selector: 'my-bookings',
  imports: [SharedModule],
  template: `<ion-content />`,
})
export class MyBookingsPage {}
