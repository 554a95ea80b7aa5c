import { Component } from '@angular/core';

/** A gift that opens from time to time, and lets a ticket look out. */
@Component({
  selector: 'gift-box',
  templateUrl: './gift-box.component.svg',
  styleUrl: './gift-box.component.scss',
  host: { 'aria-hidden': 'true' },
})
export class GiftBoxComponent {}
