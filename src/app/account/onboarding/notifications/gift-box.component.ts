import { Component } from '@angular/core';

/** A gift box that opens from time to time and shows a ticket. */
@Component({
  selector: 'gift-box',
  templateUrl: './gift-box.component.svg',
  styleUrl: './gift-box.component.scss',
  host: { 'aria-hidden': 'true' },
})
export class GiftBoxComponent {}
