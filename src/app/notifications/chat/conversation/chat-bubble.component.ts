import { Component, computed, inject, input, output } from '@angular/core';
import { mdiAlertCircle } from '@mdi/js';
import type { Message } from 'app/api/models/conversation';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { BrowserModelLinkDirective } from 'app/shared/directives/browser-model-link.directive';
import { drawnIcon } from 'app/shared/drawn-icon';
import { SharedModule } from 'app/shared/shared.module';
import type { OutgoingMessage } from './messages';
import { splitAtAddresses } from './web-addresses';

/** A message in a conversation: on the right if the user wrote it, otherwise on the left. */
@Component({
  selector: 'chat-bubble',
  imports: [SharedModule, BrowserModelLinkDirective],
  template: `
    <p dir="auto">
      @for (part of parts(); track $index) {
        @if ($odd) {
          <a [href]="part" [browserModelLink]="part" [textContent]="part" (click)="$event.preventDefault()"></a>
        } @else {
          <span [textContent]="part"></span>
        }
      }
    </p>
    @if (isUnsent()) {
      <div class="unsent">
        <button type="button">
          <ion-icon [src]="warning" aria-hidden="true" />
          {{ (state() === 'waiting' ? 'CHAT.waiting' : 'CHAT.notSent') | translate }}
        </button>
        <button type="button" (click)="removed.emit(); $event.stopPropagation()">
          {{ 'COMMON.remove' | translate | titleCase }}
        </button>
      </div>
    }
  `,
  styleUrl: './chat-bubble.component.scss',
  host: {
    role: 'article',
    '[attr.aria-label]': `side() === 'to' ? user()?.firstName : sender()`,
    '[class]': 'side()',
    '[class.sending]': `state() === 'sending'`,
    '(click)': 'isUnsent() && retry.emit()',
  },
})
export class ChatBubbleComponent {
  readonly message = input.required<Message>();
  /** The name of the venue, promoter or operator that the user is chatting with. */
  readonly sender = input<string>();
  readonly state = input<OutgoingMessage['state']>();

  readonly retry = output();
  readonly removed = output();

  /** An icon whose drawing is part of the code. An icon used by name would be downloaded, which fails offline. */
  protected readonly warning = drawnIcon(mdiAlertCircle);

  protected readonly isUnsent = computed(() => this.state() === 'waiting' || this.state() === 'failed');
  protected readonly parts = computed(() => splitAtAddresses(this.message().content ?? ''));
  protected readonly user = slot(inject(StoreService).object$('currentUser'));
  protected readonly side = computed(() => (this.message().author === this.user()?.id ? 'to' : 'from'));
}
