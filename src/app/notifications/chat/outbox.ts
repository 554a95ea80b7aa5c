import { Injectable, computed, inject, signal } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import {
  createConvoLinkMutation,
  createMessageMutation,
  updateConvoLinkMutation,
} from 'app/api/documents/conversations';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { ConvoLink, Message } from 'app/api/models/conversation';
import type { PagedList } from 'app/api/models/paged-list';
import { serverTime } from 'app/api/server-clock';
import { firstNotNull } from 'app/core/first-not-null';
import { inCallOrder } from 'app/core/in-call-order';
import { LoggerService } from 'app/core/logging/logger.service';
import { injectRetry } from 'app/core/network/retry';
import { StoreService } from 'app/core/store/store.service';
import { uuidv4 } from 'app/core/utils/helpers/random';
import { type OutgoingMessage, isStillOutgoing } from './conversation/messages';
import { keptMessages } from './kept-messages';
import { isNew } from './new-conversation';

/** In milliseconds. A message that has waited longer isn't sent automatically, since its text may be out of date. */
const patience = 10 * 60_000;

const wantedNow = () => ({ state: 'sending' as const, wantedAt: Date.now() });

/** Sends the user's messages, and saves them on the phone until they have arrived. */
@Injectable({ providedIn: 'root' })
export class Outbox extends ApiService {
  private readonly logger = inject(LoggerService);
  private readonly store = inject(StoreService);
  private readonly inOrder = inCallOrder();
  private readonly tryLater = injectRetry(() => this.sendAll());

  private readonly all = signal<OutgoingMessage[]>([]);
  /** The messages that haven't arrived yet, in sending order. */
  readonly unsent = computed(() => this.all().filter(({ state }) => state !== 'sent'));

  constructor() {
    super();
    void this.restore();
  }

  /** The user's messages that are still missing from the loaded pages of this conversation. */
  of(conversationId: string): OutgoingMessage[] {
    return this.all().filter(({ conversation }) => conversation.id === conversationId);
  }

  /**
   * The copy of a conversation that is saved with its unsent messages, shown if the conversation can't be loaded.
   * Undefined if the user has no outgoing messages in this conversation.
   */
  conversation(id: string): ConvoLink | undefined {
    return this.of(id)[0]?.conversation;
  }

  /** Sends a message, and resolves to whether it has arrived. If not, sending is retried automatically. */
  async send(message: Message, conversation: ConvoLink): Promise<boolean> {
    const now = serverTime();
    const dated = { id: uuidv4() + now, ...message, createdAt: now, updatedAt: now };
    const outgoing = { message: dated, conversation: { ...conversation, messages: undefined }, ...wantedNow() };
    this.change((all) => [...all, outgoing]);
    await this.sendAll();
    return !this.unsent().some(({ message: { id } }) => id === dated.id);
  }

  /**
   * Sends an unsent message again when the user taps it, but only once on a double tap. The message keeps its position
   * in the sending order.
   */
  async sendAgain(message: Message): Promise<void> {
    const state = this.find(message.id)?.state;
    if (state !== 'waiting' && state !== 'failed') return;
    this.update(message, wantedNow());
    await this.sendAll();
  }

  remove({ id }: Message): void {
    this.change((all) => all.filter(({ message }) => message.id !== id));
  }

  /** Removes the outgoing messages of a deleted conversation. */
  forget(conversationId: string): void {
    this.change((all) => all.filter(({ conversation }) => conversation.id !== conversationId));
  }

  /** Removes the outgoing messages that have arrived, judging by the newest page of their conversation. */
  compare(conversationId: string, newest: PagedList<Message>): void {
    const arrived = this.of(conversationId).filter((outgoing) => !isStillOutgoing(outgoing, newest));
    if (arrived.length) this.change((all) => all.filter((outgoing) => !arrived.includes(outgoing)));
  }

  /** Creates a conversation, unless there is one already. */
  open({ id, userId, publisherId, entityId, owners }: ConvoLink): Promise<ConvoLink | ErrorType> {
    const now = serverTime();
    const times = { createdAt: now, updatedAt: now };
    const conversation: ConvoLink = { id, userId, publisherId, entityId, owners, status: 'ACTIVE', ...times };
    return this.createOnce(createConvoLinkMutation, conversation);
  }

  /** Loads the messages that were unsent when the app was closed, and sends them. */
  private async restore(): Promise<void> {
    const kept = (await keptMessages.read()) ?? [];
    const { id } = await firstNotNull(this.store.object$('currentUser'));
    if (!kept.length) return;
    // Drop the messages of a previous user whose session had expired.
    const own = kept.filter(({ message }) => message.author === id);
    this.change((all) => [...own.map((outgoing) => ({ ...outgoing, state: 'waiting' as const })), ...all]);
    await this.sendAll();
  }

  /** Sends the unsent messages in order. After a failure, the later messages of the same conversation wait. */
  private sendAll(): Promise<void> {
    return this.inOrder(async () => {
      const heldUp = new Set<string>();
      for (const { message, conversation } of this.unsent()) {
        // The user may have removed the message or signed out meanwhile.
        const outgoing = this.find(message.id);
        if (!outgoing || outgoing.state === 'failed') continue;
        if (this.store.getObject('currentUser')?.id !== message.author) return;

        if (outgoing.state === 'waiting' && Date.now() - outgoing.wantedAt > patience) {
          this.update(message, { state: 'failed' });
        } else if (heldUp.has(conversation.id!) || !(await this.deliver(outgoing))) {
          heldUp.add(conversation.id!);
          this.update(message, { state: 'waiting' });
        }
      }
      if (heldUp.size) this.tryLater();
    });
  }

  /**
   * Sends a message with the current time, so that it appears below messages that were written while it was waiting.
   */
  private async deliver({ message, conversation }: OutgoingMessage): Promise<boolean> {
    const now = serverTime();
    const sent = { ...message, createdAt: now, updatedAt: now };
    if (isNew(conversation) && isFailure(await this.open(conversation))) return false;
    const written = await this.write(sent);
    if (isFailure(written)) {
      this.logger.error(written, 'MESSAGE SERVICE - send Message');
      return false;
    }
    this.update(message, { message: sent, state: 'sent' });
    return true;
  }

  /** Saves a message in the backend, and moves its conversation to the top of the lists of conversations. */
  private async write(message: Message): Promise<Message | ErrorType> {
    const conversation = { id: message.messageConversationId, updatedAt: message.updatedAt, status: 'ACTIVE' };
    const [written] = await Promise.all([
      this.createOnce(createMessageMutation, message),
      this.ask(updateConvoLinkMutation, { input: conversation }, 'user'),
    ]);
    return written;
  }

  private find(id?: string): OutgoingMessage | undefined {
    return this.all().find(({ message }) => message.id === id);
  }

  private update({ id }: Message, changes: Partial<OutgoingMessage>): void {
    this.change((all) => all.map((outgoing) => (outgoing.message.id === id ? { ...outgoing, ...changes } : outgoing)));
  }

  private change(change: (all: OutgoingMessage[]) => OutgoingMessage[]): void {
    this.all.update(change);
    void keptMessages.write(this.unsent());
  }
}
