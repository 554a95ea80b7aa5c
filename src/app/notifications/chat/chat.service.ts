import { Injectable, type WritableSignal, inject, signal } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import {
  createMessageMutation,
  deleteConvoLinkMutation,
  getConversationMessagesQuery,
  getConversationQuery,
  updateConvoLinkMutation,
} from 'app/api/documents/conversations';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { ConvoLink, Message } from 'app/api/models/conversation';
import type { PagedList } from 'app/api/models/paged-list';
import { serverTime } from 'app/api/server-clock';
import { injectTranslate } from 'app/core/language/translate';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { uuidv4 } from 'app/core/utils/helpers/random';
import { NotificationListService } from '../list/notification-list.service';
import type { OutgoingMessage } from './conversation/messages';

const pageSize = 20;

/** Reads, continues and deletes conversations. */
@Injectable({ providedIn: 'root' })
export class ChatService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly notifications = inject(NotificationListService);
  private readonly feedback = inject(FeedbackService);
  private readonly translate = injectTranslate();

  private readonly outgoingOf = new Map<string, WritableSignal<OutgoingMessage[]>>();

  /** The user's messages that the backend hasn't brought back with a page yet; kept when the user leaves the chat. */
  outgoing(conversationId: string): WritableSignal<OutgoingMessage[]> {
    const outgoing = this.outgoingOf.get(conversationId) ?? signal<OutgoingMessage[]>([]);
    this.outgoingOf.set(conversationId, outgoing);
    return outgoing;
  }

  /** Clears the badge, and the notifications that lead to the page: the list of conversations, or one of them. */
  markRead(...page: string[]): void {
    this.store.capCounter('messages', 0);
    void this.notifications.markPageRead(['chat', ...page]);
  }

  /** The conversation with its newest messages; null if there is none. */
  getConvo(id: string): Promise<ConvoLink | ErrorType | null> {
    return this.ask(getConversationQuery, { id }, 'user');
  }

  /** The newest messages, or the page that the token names; null if the conversation is gone. */
  async getMessages(id: string, nextToken?: string | null): Promise<PagedList<Message> | null> {
    const variables = { id, limit: pageSize, nextToken };
    const conversation = await this.ask(getConversationMessagesQuery, variables, 'user');
    if (isFailure(conversation)) return { items: [], nextToken: null, error: conversation };
    return conversation?.messages ?? null;
  }

  /** Sends a new message, or tries once more with one that wasn't sent. */
  async sendMessage(message: Message): Promise<void> {
    const now = serverTime();
    const sending = { ...message, id: message.id ?? uuidv4() + now, createdAt: now, updatedAt: now };
    const outgoing = this.outgoing(message.messageConversationId!);
    const isThis = (other: OutgoingMessage) => other.message.id === sending.id;
    if (outgoing().some((other) => isThis(other) && other.state !== 'failed')) return;

    outgoing.update((all) => [...all.filter((other) => !isThis(other)), { message: sending, state: 'sending' }]);
    const state = (await this.deliver(sending)) ? 'sent' : 'failed';
    outgoing.update((all) => all.map((other) => (isThis(other) ? { ...other, state } : other)));
  }

  /** Stores a message, and brings its conversation to the top of the lists. */
  async write(message: Message): Promise<Message | ErrorType> {
    const conversation = { id: message.messageConversationId, updatedAt: message.updatedAt, status: 'ACTIVE' };
    const [written] = await Promise.all([
      this.createOnce(createMessageMutation, message),
      this.ask(updateConvoLinkMutation, { input: conversation }, 'user'),
    ]);
    return written;
  }

  /** Tells whether the conversation is gone. If it isn't, the list keeps it, and the user hears of it. */
  async deleteConvo({ id }: ConvoLink): Promise<boolean> {
    const isGone = await this.feedback.whileLoading(null, () => this.delete(id!));
    if (isGone) {
      this.store.removeFromList('userChat', { id });
      this.outgoingOf.delete(id!);
    } else {
      void this.feedback.showToast(this.translate('TOAST.ERRORS.deleteChat'), { duration: 3000, color: 'danger' });
    }
    return isGone;
  }

  private async deliver(message: Message): Promise<boolean> {
    if (!isFailure(await this.write(message))) return true;
    const newest = await this.getMessages(message.messageConversationId!);
    return !!newest?.items.some(({ id }) => id === message.id);
  }

  /** When only the answer got lost, or the other side was quicker, the conversation is gone all the same. */
  private async delete(id: string): Promise<boolean> {
    const deleted = await this.ask(deleteConvoLinkMutation, { input: { id } }, 'user');
    return !isFailure(deleted) || (await this.getConvo(id)) === null;
  }
}
