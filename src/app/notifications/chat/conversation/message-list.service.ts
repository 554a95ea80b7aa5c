import { DestroyRef, Injectable, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { ErrorType } from 'app/api/error-type';
import type { ConvoLink, Message } from 'app/api/models/conversation';
import type { PagedList } from 'app/api/models/paged-list';
import { inCallOrder } from 'app/core/in-call-order';
import { Subject, debounceTime, map, merge } from 'rxjs';
import { ChatService } from '../chat.service';
import { Outbox } from '../outbox';
import { joinNewest, joinOlder, rowsOf } from './messages';

/** The loaded messages of the open conversation. */
@Injectable()
export class MessageListService {
  private readonly chat = inject(ChatService);
  private readonly outbox = inject(Outbox);
  private readonly destroyRef = inject(DestroyRef);
  private readonly inOrder = inCallOrder();

  private readonly conversation = signal<ConvoLink | null>(null);
  /** The loaded messages, newest first. */
  private readonly read = signal<PagedList<Message>>({ items: [], nextToken: null });
  /** The `nextToken` of the page of older messages that is loading. */
  private awaited?: string | null;
  private readonly olderCame = new Subject<void>();

  readonly rows = computed(() => {
    const id = this.conversation()?.id;
    return rowsOf(this.read(), id ? this.outbox.of(id) : []);
  });
  /** Set while there are older messages to load. */
  readonly nextToken = computed(() => this.read().nextToken);
  /** Why the older messages couldn't be loaded. */
  readonly failure = computed(() => this.read().error);
  /** True while older messages are added, and for a second after, so that screen readers don't announce them. */
  readonly isJoiningOlder = toSignal(
    merge(
      this.olderCame.pipe(map(() => true)),
      this.olderCame.pipe(
        debounceTime(1000),
        map(() => false),
      ),
    ),
  );

  /** Shows a conversation. With an `error`, the list offers a button to retry loading the messages. */
  begin(conversation: ConvoLink, error?: ErrorType): void {
    this.conversation.set(conversation);
    if (conversation.messages) this.add(conversation.messages);
    if (error) this.read.update((known) => ({ ...known, error }));
  }

  /**
   * Loads the newest messages, and resolves to whether the conversation still exists. A call during a running request
   * sends another one afterwards, because the running one may miss the newest message.
   */
  readNewest(): Promise<boolean> {
    return this.inOrder(async () => {
      const newest = await this.chat.getMessages(this.conversation()!.id!);
      if (newest && !this.destroyRef.destroyed) this.add(newest);
      return !!newest;
    });
  }

  async readOlder(): Promise<void> {
    const token = this.nextToken();
    if (this.awaited === token) return;
    this.awaited = token;
    this.read.update((known) => ({ ...known, error: undefined }));
    const older = await this.chat.getMessages(this.conversation()!.id!, token);
    // Newer messages may have replaced the list meanwhile, and another page may be loading: ignore this response.
    if (this.awaited !== token) return;
    this.awaited = undefined;
    if (!older || token !== this.nextToken()) return;
    this.olderCame.next();
    this.read.update((known) => joinOlder(known, older));
  }

  private add(newest: PagedList<Message>): void {
    this.read.update((known) => joinNewest(known, newest));
    this.outbox.compare(this.conversation()!.id!, newest);
  }
}
