/*
 * Shows one list, and tells its parent about a choice through two outputs that carry no value. The
 * parent therefore has to know itself which list it gave to the card.
 */
import { Component, input, output } from '@angular/core';
import type { DisplayedList } from 'app/core/utils/helpers/lists';
import { SharedModule } from 'app/shared/shared.module';
import { counted } from '../counted';
import { DateAgoPipe } from '../date-ago.pipe';
import { influencerName } from '../influencer-name';
import { injectListBookmark } from '../saved-items/list-bookmark';

/** A public list in the feed, with its author and its cover. */
@Component({
  selector: 'zelkfluencers-list-card',
  imports: [SharedModule, DateAgoPipe],
  templateUrl: './zelkfluencers-list-card.component.html',
  styleUrl: './zelkfluencers-list-card.component.scss',
})
export class ZelkfluencersListCardComponent {
  readonly list = input.required<DisplayedList>();

  readonly listSelected = output();
  readonly zelkfluencerSelected = output();

  /**
   * Gets the input signal itself, not its value, because a required input can't be read yet while
   * the fields are initialized.
   */
  protected readonly bookmark = injectListBookmark(this.list);
  protected readonly counted = counted;
  protected readonly nameOf = influencerName;
}
