import { Component, inject } from '@angular/core';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { AddCardComponent } from '../linked-cards/add-card.component';
import { FidelService } from '../linked-cards/fidel.service';

/** Shows the reasons for linking a payment card, and a button for it. */
@TrackViewEnter('LinkCardPage')
@Component({
  selector: 'link-card',
  imports: [SharedModule, AddCardComponent],
  templateUrl: './link-card.page.html',
  styleUrl: './link-card.page.scss',
})
export class LinkCardPage {
  protected readonly cards = inject(FidelService);

  /** The reasons for linking a card. The translations contain a title and a text for each `key`. */
  protected readonly reasons = [
    { emoji: '🥳', key: 'automatic' },
    { emoji: '💰', key: 'spending' },
    { emoji: '💳', key: 'hassle' },
    { emoji: '🥂', key: 'loyalty' },
    { emoji: '🔒', key: 'secure' },
  ];
}
