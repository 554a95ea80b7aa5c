import { Component, computed, inject, input, output } from '@angular/core';
import { mdiAlertCircle } from '@mdi/js';
import type { Message } from 'app/api/models/conversation';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { drawnIcon } from 'app/shared/drawn-icon';
import { SharedModule } from 'app/shared/shared.module';
import type { OutgoingMessage } from './messages';

/** A message: the user's own on the right, those of the other side on the left. */
@Component({
  selector: 'chat-bubble',
  imports: [SharedModule],
  template: `
    <p dir="auto">{{ message().content }}</p>
    @if (state() === 'failed') {
      <button type="button"><ion-icon [src]="warning" aria-hidden="true" /> {{ 'CHAT.notSent' | translate }}</button>
    }
  `,
  styleUrl: './chat-bubble.component.scss',
  host: {
    '[class]': 'side()',
    '[class.sending]': `state() === 'sending'`,
    '(click)': `state() === 'failed' && retry.emit()`,
  },
})
export class ChatBubbleComponent {
  readonly message = input.required<Message>();
  readonly state = input<OutgoingMessage['state']>();

  readonly retry = output();

  /** Icons with a name are fetched, which fails without a connection. */
  protected readonly warning = drawnIcon(mdiAlertCircle);

  private readonly user = slot(inject(StoreService).object$('currentUser'));
  protected readonly side = computed(() => (this.message().author === this.user()?.id ? 'to' : 'from'));
}
