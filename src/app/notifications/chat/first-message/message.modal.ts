import { Component, DestroyRef, type OnInit, computed, inject, input, signal, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { type VenueOrPromoter, nameOf } from 'app/core/utils/helpers/venue-or-promoter';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { ChatService } from '../chat.service';
import { MessageService } from '../message.service';
import { type CounterpartKind, conversationId } from '../new-conversation';

/** Writes a first message to a venue or a promoter; without one, to the operator. */
@Component({
  selector: 'message',
  imports: [SharedModule, FormsModule, ModalHeader],
  templateUrl: './message.modal.html',
  styleUrl: './message.modal.scss',
})
export class MessageModalComponent implements OnInit {
  private readonly destroyRef = inject(DestroyRef);
  private readonly messages = inject(MessageService);
  private readonly chat = inject(ChatService);
  private readonly feedback = inject(FeedbackService);

  readonly parent = input<VenueOrPromoter | null>();

  protected readonly user = slot(inject(StoreService).object$('currentUser'));
  protected readonly name = computed(() => nameOf(this.parent()) || 'Zelk Trovane');
  protected readonly text = signal('');
  protected readonly sending = signal(false);
  private readonly field = viewChild.required(IonTextarea);

  private readonly kind = computed<CounterpartKind | undefined>(() => {
    const parent = this.parent();
    return parent ? ('role' in parent && parent.role ? 'PROMOTER' : 'PUBLISHER') : undefined;
  });
  private readonly conversation = computed(() => conversationId(`${this.user()?.id}`, this.parent()?.id, this.kind()));

  constructor() {
    this.destroyRef.onDestroy(() => this.chat.begunTexts.set(this.conversation(), this.text()));
  }

  ngOnInit(): void {
    this.text.set(this.chat.begunTexts.get(this.conversation()) ?? '');
  }

  protected ionViewDidEnter(): void {
    void this.field().setFocus();
  }

  /** If the message can't be sent, it stays in the field for another try. */
  protected async send(): Promise<void> {
    if (this.sending()) return;
    this.sending.set(true);
    const parent = this.parent();
    const sent = await (parent
      ? this.messages.onSendMessage(parent, this.text(), this.kind())
      : this.messages.onSendVediRezidMessage(this.text()));
    this.sending.set(false);
    if (!sent) return;
    this.text.set('');
    // The user may have closed the modal in the meantime.
    if (this.destroyRef.destroyed) this.chat.begunTexts.delete(this.conversation());
    else await this.feedback.closeModal();
  }
}
