import { Component, type OnInit, type WritableSignal, computed, inject, input, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { type VenueOrPromoter, nameOf } from 'app/core/utils/helpers/venue-or-promoter';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { injectUnsent } from 'app/shared/unsent';
import { MessageService } from '../message.service';
import { type CounterpartKind, conversationId } from '../new-conversation';

/** The form for a first message to a venue or a promoter or, without a `parent`, to the operator. */
@Component({
  selector: 'message',
  imports: [SharedModule, FormsModule, ModalHeader],
  templateUrl: './message.modal.html',
  styleUrl: './message.modal.scss',
})
export class MessageModalComponent implements OnInit {
  private readonly messages = inject(MessageService);
  private readonly feedback = inject(FeedbackService);
  private readonly unsent = injectUnsent();

  readonly parent = input<VenueOrPromoter | null>();

  protected readonly user = slot(inject(StoreService).object$('currentUser'));
  protected readonly name = computed(() => nameOf(this.parent()) || 'Zelk Trovane');
  protected text!: WritableSignal<string>;
  private readonly field = viewChild.required(IonTextarea);

  private readonly kind = computed<CounterpartKind | undefined>(() => {
    const parent = this.parent();
    return parent ? ('role' in parent && parent.role ? 'PROMOTER' : 'PUBLISHER') : undefined;
  });

  ngOnInit(): void {
    this.text = this.unsent.of(conversationId(`${this.user()?.id}`, this.parent()?.id, this.kind()), '');
  }

  protected ionViewDidEnter(): void {
    void this.field().setFocus();
  }

  /** Sends the message and closes the modal. For a guest, the modal stays open and keeps the text. */
  protected async send(): Promise<void> {
    const [parent, text] = [this.parent(), this.text()];
    // On a double tap, the text is already cleared.
    if (!text.trim()) return;
    const message = await (parent
      ? this.messages.onSendMessage(parent, text, this.kind())
      : this.messages.onSendVediRezidMessage(text));
    if (!message) return;
    this.text.set('');
    await this.feedback.closeModal();
  }
}
