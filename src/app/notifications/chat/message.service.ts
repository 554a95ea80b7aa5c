import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { getConversationQuery, getUserConversationsQuery } from 'app/api/documents/conversations';
import { createUserReportMutation } from 'app/api/documents/user-reports';
import { Drafts } from 'app/api/drafts';
import { type ErrorType, isFailure, orNull } from 'app/api/error-type';
import type { ConvoLink, Message } from 'app/api/models/conversation';
import type { PagedList } from 'app/api/models/paged-list';
import type { UserReport } from 'app/api/models/user-report';
import { firstNotNull } from 'app/core/first-not-null';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { uuidv4 } from 'app/core/utils/helpers/random';
import type { VenueOrPromoter } from 'app/core/utils/helpers/venue-or-promoter';
import { type Observable, from, tap } from 'rxjs';
import { type CounterpartKind, conversationId, conversationWith, firstMessage } from './new-conversation';
import { Outbox } from './outbox';

const pageSize = 100;
const none: PagedList<ConvoLink> = { items: [], nextToken: null };

/** Loads and creates conversations, sends first messages, and submits problem reports. */
@Injectable({ providedIn: 'root' })
export class MessageService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly feedback = inject(FeedbackService);
  private readonly outbox = inject(Outbox);

  private readonly drafts = new Drafts();
  /** The latest request for conversations. The responses to earlier ones are ignored. */
  private reading?: Promise<unknown>;

  /**
   * Loads the first page of conversations, or the page at `nextToken`, into the store's list `userChat`. If the request
   * fails, the list keeps its items and gets an `error`.
   */
  async getUserConversations(nextToken?: string | null): Promise<void> {
    const { id } = await firstNotNull(this.store.object$('currentUser'));
    if (nextToken && this.reading) return;
    const shown = this.conversations();
    // While the first page reloads, the list has no `nextToken`, so that the screen doesn't request more.
    const reread = shown.items.length ? { ...shown, nextToken: nextToken ?? null, error: undefined } : null;
    if (reread || shown.error) this.store.setList('userChat', reread);

    // Reload as many conversations as are shown, so that a long list keeps its scroll position.
    const limit = Math.max(pageSize, nextToken ? 0 : shown.items.length);
    const reading = this.ask(getUserConversationsQuery, { id, nextToken, limit }, 'user');
    this.reading = reading;
    const user = await reading;
    if (reading !== this.reading) return;
    this.reading = undefined;
    if (this.store.getObject('currentUser')?.id !== id) return;

    const list = this.conversations();
    if (isFailure(user)) this.store.setList('userChat', { ...list, error: user });
    else if (nextToken) this.store.addItemsToList('userChat', user?.conversations ?? none);
    // A conversation was deleted during the request, and the response may still contain it: load again.
    else if (list.items.length < shown.items.length) await this.getUserConversations();
    else this.store.setList('userChat', user?.conversations ?? none);
  }

  /** Resolves to the conversation's id; undefined if it doesn't exist, or if the request fails. */
  async doesConversationExist(userId: string, targetId?: string, kind?: CounterpartKind): Promise<string | undefined> {
    const id = conversationId(userId, targetId, kind);
    return orNull(await this.ask(getConversationQuery, { id }, 'user'))?.id;
  }

  /** Resolves to the id of the new or existing conversation; undefined if the request fails. */
  async createNewConversation(counterpart?: VenueOrPromoter, kind?: CounterpartKind): Promise<string | undefined> {
    const user = this.store.getObject('currentUser')!;
    return orNull(await this.outbox.open(conversationWith(user, counterpart, kind)))?.id;
  }

  /**
   * Sends a first message to a venue or a promoter in the background. A toast says whether the message was sent or will
   * be retried. Resolves to the message; for a guest, to undefined.
   */
  async onSendMessage(
    counterpart: VenueOrPromoter | undefined,
    content: string,
    kind?: CounterpartKind,
  ): Promise<Message | undefined> {
    const user = this.store.getObject('currentUser');
    if (!user) {
      void this.feedback.showToast(translate('CHAT.signInFirst'));
      return undefined;
    }
    const conversation = conversationWith(user, counterpart, kind);
    const message = { ...firstMessage(conversation, content), id: uuidv4() };
    void this.outbox.send(message, conversation).then((hasArrived) => {
      const text = translate(hasArrived ? 'TOAST.messageSendconfirm' : 'CHAT.waiting');
      void this.feedback.showToast(text, { duration: 4000, route: ['/chat', 'convo', conversation.id] });
    });
    return message;
  }

  /** Sends a message to the app's operator. */
  onSendVediRezidMessage(content: string): Promise<Message | undefined> {
    return this.onSendMessage(undefined, content);
  }

  submitReport$(report: UserReport): Observable<UserReport | ErrorType> {
    const { userId, targetId, message } = report;
    const sent = this.drafts.send([userId, targetId, message], (id) =>
      this.createOnce(createUserReportMutation, { ...report, id }),
    );
    return from(sent).pipe(
      tap((result) => (isFailure(result) ? this.apologise('MODALS.REPORT_A_BUG.errorMessage') : this.thank())),
    );
  }

  submitReport(report: UserReport): void {
    this.submitReport$(report).subscribe();
  }

  private conversations(): PagedList<ConvoLink> {
    return this.store.getList('userChat') ?? none;
  }

  private thank(): void {
    const text = (key: string) => translate(`MODALS.REPORT_A_BUG.${key}`);
    void this.feedback.showToast(text('successMessage'), { duration: 2000, header: text('successTitle') });
  }

  private apologise(key: string): void {
    void this.feedback.showToast(translate(key), { duration: 3000, color: 'danger' });
  }
}
