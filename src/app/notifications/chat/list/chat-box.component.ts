/*
 * Shows one conversation with its counterpart's name and picture, its newest message and a warning
 * if a message of it is stuck. The texts are computed from the `conversation` input, the warning
 * from the outbox's shared `unsent` signal, so both follow changes without a reload. The row
 * changes nothing itself: it hands the conversation to its parent on a tap or a removal.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { mdiAlertCircle } from '@mdi/js';
import type { ConvoLink } from 'app/api/models/conversation';
import { drawnIcon } from 'app/shared/drawn-icon';
import { RemovableRow } from 'app/shared/lists/removable-row.component';
import { placeholderPicture } from 'app/shared/media/media-address';
import { SharedModule } from 'app/shared/shared.module';
import { counterpartOf } from '../counterpart';
import { Outbox } from '../outbox';

/** A row of the list of conversations. */
@Component({
  selector: 'chat-box',
  imports: [SharedModule, RemovableRow],
  template: `
    <removable-row [name]="counterpart().name" (removed)="deleteEvent.emit(conversation())">
      <ion-item button lines="none" [detail]="false" (click)="navEvent.emit(conversation())">
        <img-fade slot="start" [src]="counterpart().logo ?? nobody" [fallback]="nobody" />
        <ion-label>
          <div class="line">
            <h2>{{ counterpart().name }}</h2>
            <small class="muted">{{ conversation().updatedAt | timeAgo }}</small>
          </div>
          <div class="line">
            <p class="cut">{{ newest()?.content || ('CHAT.newConversation' | translate) }}</p>
            @if (isUnsent()) {
              <small class="unsent">
                <ion-icon [src]="warning" aria-hidden="true" /> {{ 'CHAT.unsent' | translate }}
              </small>
            }
          </div>
        </ion-label>
      </ion-item>
    </removable-row>
  `,
  styleUrl: '../../../shared/lists/row.scss',
  styles: `
    .unsent {
      display: flex;
      gap: var(--zelk-space-1);
      align-items: center;
      color: var(--zelk-danger-text);
    }
  `,
})
export class ChatBoxComponent {
  readonly conversation = input.required<ConvoLink>();

  readonly navEvent = output<ConvoLink>();
  readonly deleteEvent = output<ConvoLink>();

  protected readonly counterpart = computed(() => counterpartOf(this.conversation()));
  /**
   * Relies on the latest message being the first item. For a conversation from `withUnsent`, that
   * is the message still in the outbox. Undefined without messages; the template then shows a text
   * for a new conversation.
   */
  protected readonly newest = computed(() => this.conversation().messages?.items[0]);
  private readonly unsent = inject(Outbox).unsent;
  /**
   * A message in the state "sending" is still on its way and gets no warning. One message of this
   * conversation in another state is enough to show it.
   */
  protected readonly isUnsent = computed(() =>
    this.unsent().some(({ conversation, state }) => conversation.id === this.conversation().id && state !== 'sending'),
  );
  /** An inline icon, since icons with a name are downloaded, which fails offline. */
  protected readonly warning = drawnIcon(mdiAlertCircle);
  /**
   * Stands in for a missing logo, and is also the fallback of `img-fade`.
   */
  protected readonly nobody = placeholderPicture();
}
