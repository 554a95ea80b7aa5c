import { Component, computed, input, output } from '@angular/core';
import type { ConvoLink } from 'app/api/models/conversation';
import { RemovableRow } from 'app/shared/lists/removable-row.component';
import { placeholderPicture } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';
import { counterpartOf } from '../counterpart';

/** A row of the list of conversations. */
@Component({
  selector: 'chat-box',
  imports: [SharedModule, RemovableRow],
  template: `
    <removable-row (removed)="deleteEvent.emit(conversation())">
      <ion-item button [detail]="false" (click)="navEvent.emit(conversation())">
        <img-fade slot="start" [src]="counterpart().logo ?? nobody" [fallback]="nobody" />
        <ion-label>
          <div class="line">
            <h2>{{ counterpart().name }}</h2>
            <small class="muted">{{ conversation().updatedAt | timeAgo }}</small>
          </div>
          <div class="line">
            <p>{{ (newest()?.content | truncate: [30]) || 'New Conversation' }}</p>
          </div>
        </ion-label>
      </ion-item>
    </removable-row>
  `,
  styleUrl: '../../../shared/lists/row.scss',
})
export class ChatBoxComponent {
  readonly conversation = input.required<ConvoLink>();

  readonly navEvent = output<ConvoLink>();
  readonly deleteEvent = output<ConvoLink>();

  protected readonly counterpart = computed(() => counterpartOf(this.conversation()));
  protected readonly newest = computed(() => this.conversation().messages?.items[0]);
  protected readonly nobody = placeholderPicture();
}
