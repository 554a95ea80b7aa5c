/*
 * Puts a card's options on screen and hands most choices back to its parent. The transactions and
 * notifications choices leave through outputs, so the parent navigates and saves; the guide and
 * the help page are opened here. The card and the saving state come in as inputs, and the switch
 * position is derived from both.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import type { LoyaltyCard } from 'app/api/models/loyalty-card';
import { translate } from 'app/core/language/texts';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { helpPage } from 'app/core/utils/help-site';
import { LinksService } from 'app/core/utils/links.service';
import { LinkRow } from 'app/shared/lists/link-row.component';
import { SharedModule } from 'app/shared/shared.module';

/** Options of a loyalty card: its transactions, the business's notifications, and help. */
@Component({
  selector: 'card-options',
  imports: [SharedModule, LinkRow],
  templateUrl: './card-options.component.html',
  styleUrls: ['../../shared/lists/link-row.scss', './card-options.component.scss'],
})
export class CardOptions {
  private readonly feedback = inject(FeedbackService);
  private readonly links = inject(LinksService);

  readonly card = input.required<LoyaltyCard>();
  /**
   * While this is true, `isOn` inverts the card's setting: stored off shows as on. The parent must
   * therefore update the card before it resets this, or the switch jumps back.
   */
  readonly isSwitching = input.required<boolean>();

  readonly transactionsSelected = output();
  readonly notificationsToggled = output();

  /** Whether the switch for notifications is on. While a change is being saved, it shows the user's choice. */
  protected readonly isOn = computed(() => !!this.card().notificationsEnabled !== this.isSwitching());

  protected openGuide(): void {
    // `||` also replaces an empty name, which `??` would let through.
    const name = this.card().publisher?.businessName || 'Zelk Trovane';
    const options = {
      title: translate('LOYALTY.subscribe'),
      image: 'notifications',
      content: translate('LOYALTY.subscribeGuide', { name }),
    };
    // The outer key `options` matches the modal's input of that name.
    void this.feedback.openModal('reward-guide-modal', { options });
  }

  protected openHelp(): void {
    void this.links.openBrowser(helpPage('app'));
  }
}
