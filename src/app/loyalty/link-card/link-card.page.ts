import { Component, inject } from '@angular/core';
import { TrackViewEnter } from 'app/shared/page/track-view-enter';
import { SharedModule } from 'app/shared/shared.module';
import { AddCardComponent } from '../linked-cards/add-card.component';
import { FidelService } from '../linked-cards/fidel.service';

/** Why to link a payment card, and the way to do it. */
@TrackViewEnter('LinkCardPage')
@Component({
  selector: 'link-card',
  imports: [SharedModule, AddCardComponent],
  templateUrl: './link-card.page.html',
  styleUrl: './link-card.page.scss',
})
export class LinkCardPage {
  protected readonly cards = inject(FidelService);

  protected readonly reasons = [
    {
      emoji: '🥳',
      title: 'Automatic points',
      text: "Link your card once and we'll track when you spend at our venues and award points automatically!",
    },
    {
      emoji: '💰',
      title: 'Earn Points By Spending',
      text: 'Earn points at Zelk Trovane venues simply by spending!',
    },
    {
      emoji: '💳',
      title: 'No Hassle',
      text: "Enter your card details once and that's it! No charges will ever be made!",
    },
    {
      emoji: '🥂',
      title: 'Loyalty Is Rewarded',
      text: 'Get rewarded for simple going out an experiencing cool places.',
    },
    { emoji: '🔒', title: 'Super Secure', text: 'Your card details are secure. They cannot be used.' },
  ];
}
