/*
 * Sends one message through `MessageService` and closes the modal once that succeeds. `send` reads
 * the text and the `parent` input when it is called, and picks between two service methods by
 * whether there is a parent. The `sending` signal is set before the first await and cleared only
 * when the result is false, so a message that has gone out can't be sent again while the modal
 * closes.
 */
import { Component, DestroyRef, computed, inject, input, signal, viewChild } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { IonTextarea } from '@ionic/angular/ion-textarea';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { type VenueOrPromoter, nameOf } from 'app/core/utils/helpers/venue-or-promoter';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { MessageService } from '../message.service';

/** Writes a first message to a venue or a promoter; without one, to the operator. */
@Component({
  selector: 'message',
  imports: [SharedModule, FormsModule, ModalHeader],
  templateUrl: './message.modal.html',
  styleUrl: './message.modal.scss',
})
export class MessageModalComponent {
  private readonly destroyRef = inject(DestroyRef);
  private readonly messages = inject(MessageService);
  private readonly feedback = inject(FeedbackService);

  readonly parent = input<VenueOrPromoter | null>();

  protected readonly user = slot(inject(StoreService).object$('currentUser'));
  protected readonly name = computed(() => nameOf(this.parent()) || 'Zelk Trovane');
  protected readonly text = signal('');
  protected readonly sending = signal(false);
  private readonly field = viewChild.required(IonTextarea);

  protected ionViewDidEnter(): void {
    void this.field().setFocus();
  }

  /** If the message can't be sent, it stays in the field for another try. */
  protected async send(): Promise<void> {
    // This check and the next line run before anything is awaited, so a second tap already finds
    // `sending` true.
    if (this.sending()) return;
    this.sending.set(true);
    const parent = this.parent();
    // `'role' in parent` narrows the union before `role` is read. An empty role also gives
    // 'PUBLISHER'; without a parent the value isn't used.
    const kind = parent && 'role' in parent && parent.role ? 'PROMOTER' : 'PUBLISHER';
    const sent = await (parent
      ? this.messages.onSendMessage(parent, this.text(), kind)
      : this.messages.onSendVediRezidMessage(this.text()));
    if (!sent) this.sending.set(false);
    // The user may have closed the modal in the meantime.
    else if (!this.destroyRef.destroyed) await this.feedback.closeModal();
  }
}
