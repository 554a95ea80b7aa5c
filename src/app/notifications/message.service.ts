/*
 * Creates a conversation before its first message, pages through the user's conversations and
 * submits problem reports. Requests answer with a failure as a value, so the methods test for it
 * with `isFailure` or turn it into null with `orNull`. A first message passes from `onSendMessage`
 * through `createNewConversation` to `send`, and only a message that was created leads to the
 * confirming toast. Reports take a shorter path, but share the drafts and the apology with
 * messages.
 */
import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import { Drafts } from 'app/api/drafts';
import {
  createConvoLinkMutation,
  createMessageMutation,
  getConversationQuery,
  getUserConversationsQuery,
  updateConvoLinkMutation,
} from 'app/api/documents/conversations';
import { createUserReportMutation } from 'app/api/documents/user-reports';
import { type ErrorType, isFailure, orNull } from 'app/api/error-type';
import type { ConvoLink, Message } from 'app/api/models/conversation';
import type { PagedList } from 'app/api/models/paged-list';
import type { User } from 'app/api/models/user';
import type { UserReport } from 'app/api/models/user-report';
import { firstNotNull } from 'app/core/first-not-null';
import { injectTranslate } from 'app/core/language/translate';
import { LoggerService } from 'app/core/logging/logger.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { VenueOrPromoter } from 'app/core/utils/helpers/venue-or-promoter';
import { type Observable, from, tap } from 'rxjs';
import { type CounterpartKind, conversationId, conversationWith, firstMessage } from './conversations/conversation';

/** Conversations with their first messages, and problem reports. */
@Injectable({ providedIn: 'root' })
export class MessageService extends ApiService {
  private readonly logger = inject(LoggerService);
  private readonly store = inject(StoreService);
  private readonly translate = injectTranslate();
  private readonly feedback = inject(FeedbackService);

  /**
   * One instance for the whole service: `send` and `submitReport$` both get the ids of their new
   * records from it.
   */
  private readonly drafts = new Drafts();

  /** Loads the user's conversations into the list `userChat`: the first page, or the next one. */
  async getUserConversations(nextToken?: string): Promise<void> {
    // Empties the list before the first page is requested, so that conversations from an earlier
    // load don't remain while this one runs.
    if (!nextToken) this.store.setList('userChat', null);
    const { id } = await firstNotNull(this.store.object$('currentUser'));
    const user = await this.ask<User | null>(getUserConversationsQuery, { id, nextToken }, 'getUser', 'user');
    const none: PagedList<ConvoLink> = { items: [], nextToken: null };
    // A failure becomes an empty page that carries the error; a missing user or missing
    // conversations become an empty page without one. The first page is stored either way. A
    // failed later page is dropped, so the conversations already loaded stay, along with their
    // token for another attempt.
    const page = isFailure(user) ? { ...none, error: user } : (user?.conversations ?? none);
    if (!nextToken) this.store.setList('userChat', page);
    else if (!page.error) this.store.addItemsToList('userChat', page);
  }

  /** Answers with the conversation's id, if there is one. */
  async doesConversationExist(userId: string, targetId?: string, kind?: CounterpartKind): Promise<string | undefined> {
    // The id is derived from both sides and the kind, so one lookup is enough and no list has to
    // be searched. A failed request also gives undefined, so callers can't tell it from a
    // conversation that doesn't exist.
    const id = conversationId(userId, targetId, kind);
    return orNull(await this.ask<ConvoLink | null>(getConversationQuery, { id }, 'getConvoLink', 'user'))?.id;
  }

  /** Answers with the conversation's id, also when there is one already. */
  async createNewConversation(counterpart?: VenueOrPromoter, kind?: CounterpartKind): Promise<string | undefined> {
    const user = this.store.getObject('currentUser')!;
    const input = asNew(conversationWith(user, counterpart, kind));
    return orNull(await this.createOnce<ConvoLink>(createConvoLinkMutation, input, 'createConvoLink'))?.id;
  }

  /** Sends a first message to a venue or a promoter. Answers with nothing when it hasn't arrived. */
  async onSendMessage(
    counterpart: VenueOrPromoter | undefined,
    content: string,
    kind?: CounterpartKind,
  ): Promise<Message | undefined> {
    const user = this.store.getObject('currentUser');
    // This check has to come before `createNewConversation`, which takes a signed-in user for
    // granted.
    if (!user) {
      void this.feedback.showToast('You must be logged in to send messages!');
      return undefined;
    }
    // The message is built from the same user, counterpart and kind as the conversation in
    // `createNewConversation`, so that it refers to that conversation. If no conversation id comes
    // back, nothing is sent and the apology follows.
    const message = asNew(firstMessage(conversationWith(user, counterpart, kind), content));
    const sent = (await this.createNewConversation(counterpart, kind)) ? await this.send(message) : null;
    if (sent) void this.feedback.showToast(this.translate('TOAST.messageSendconfirm'), { duration: 2000 });
    else this.apologise('TOAST.ERRORS.sendMessage');
    // Returns the local record with the id from the answer, so the times are those set on the
    // phone.
    return sent ? { ...message, id: sent.id } : undefined;
  }

  /** Sends a first message to the operator. */
  onSendVediRezidMessage(content: string): Promise<Message | undefined> {
    return this.onSendMessage(undefined, content);
  }

  submitReport$(report: UserReport): Observable<UserReport | ErrorType> {
    const { userId, targetId, message } = report;
    // The request starts with the call, not with the subscription. The drafts get the sender, the
    // target and the text, and the id they supply replaces any id in the report.
    const sent = this.drafts.send([userId, targetId, message], (id) =>
      this.createOnce<UserReport>(createUserReportMutation, { ...report, id }, 'createUserReport'),
    );
    return from(sent).pipe(
      tap((result) => (isFailure(result) ? this.apologise('MODALS.REPORT_A_BUG.errorMessage') : this.thank())),
    );
  }

  submitReport(report: UserReport): void {
    // The subscription is needed for the toasts, which are shown in `tap`.
    this.submitReport$(report).subscribe();
  }

  private async send(message: Message): Promise<Message | null> {
    const { messageConversationId, content } = message;
    const conversation = { id: messageConversationId, updatedAt: Date.now(), status: 'ACTIVE' };
    // The message and the conversation's new time and status are sent side by side. Only the first
    // answer is kept: if the update answers with a failure, the message still counts as sent.
    const [sent] = await Promise.all([
      this.drafts.send([messageConversationId, content], (id) =>
        this.createOnce<Message>(createMessageMutation, { ...message, id }, 'createMessage'),
      ),
      this.ask(updateConvoLinkMutation, { input: conversation }, 'updateConvoLink', 'user'),
    ]);
    if (!isFailure(sent)) return sent;
    this.logger.error(sent, 'MESSAGE SERVICE - send Message');
    return null;
  }

  private thank(): void {
    const text = (key: string) => this.translate(`MODALS.REPORT_A_BUG.${key}`);
    void this.feedback.showToast(text('successMessage'), { duration: 2000, header: text('successTitle') });
  }

  /**
   * Takes the full key of the text, whereas `thank` adds the report's prefix itself.
   */
  private apologise(key: string): void {
    void this.feedback.showToast(this.translate(key), { duration: 3000, color: 'danger' });
  }
}

/**
 * Reads the clock once, so that both times are equal in a new record. The spread comes first, so a
 * status or time already in `record` is replaced in the copy.
 */
function asNew<T extends ConvoLink | Message>(record: T): T {
  const now = Date.now();
  return { ...record, status: 'ACTIVE', createdAt: now, updatedAt: now };
}
