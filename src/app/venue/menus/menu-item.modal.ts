/*
 * Shows one item of a menu with its picture, title, description and price, and a button that
 * closes the modal through FeedbackService. MenuPage opens it with the item and the currency of
 * the menu's publisher. An item without a picture or price gets no element for it.
 */
import { Component, inject, input } from '@angular/core';
import type { MenuItem } from 'app/api/models/menu';
import type { Currency } from 'app/api/models/price';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SharedModule } from 'app/shared/shared.module';
import { PricePipe } from './price.pipe';

/** Shows a dish or drink of a menu. */
@Component({
  selector: 'menu-modal',
  imports: [SharedModule, PricePipe],
  template: `
    @if (item().image; as image) {
      <div class="picture shimmer">
        <img-fade [src]="image | s3Img: 'entities'" />
      </div>
    }
    <div class="text">
      <h2 class="section-title">{{ item().title | titleCase }}</h2>
      <p class="muted">{{ item().description }}</p>
      @if (item().price; as price) {
        <p class="price">{{ price | price: currency() }}</p>
      }
      <ion-button expand="block" shape="round" (click)="feedback.closeModal()">{{
        'COMMON.back' | translate
      }}</ion-button>
    </div>
  `,
  styleUrl: './menu-item.modal.scss',
})
export class MenuItemModal {
  protected readonly feedback = inject(FeedbackService);

  readonly item = input.required<MenuItem>();
  /**
   * Without a currency, the price pipe still writes the number, such as 8.50.
   */
  readonly currency = input<Currency | null>();
}
