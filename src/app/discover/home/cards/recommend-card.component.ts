import { Component, booleanAttribute, input, output } from '@angular/core';
import { mdiMessagePlusOutline } from '@mdi/js';
import { drawnIcon } from 'app/shared/drawn-icon';
import { SharedModule } from 'app/shared/shared.module';

/** Invites the user to recommend a venue that the app lacks, with a card, a row, or both. */
@Component({
  selector: 'recommend-card',
  imports: [SharedModule],
  templateUrl: './recommend-card.component.html',
  styleUrls: ['./row-icon.scss', './recommend-card.component.scss'],
})
export class RecommendCardComponent {
  readonly showCard = input(true, { transform: booleanAttribute });
  readonly showItem = input(false, { transform: booleanAttribute });
  /** Whether the row shows a telescope instead of the speech bubble. */
  readonly showAltIcon = input(false, { transform: booleanAttribute });

  readonly openModalAction = output();

  protected readonly speechBubble = drawnIcon(mdiMessagePlusOutline);

  protected openModal(): void {
    this.openModalAction.emit();
  }
}
