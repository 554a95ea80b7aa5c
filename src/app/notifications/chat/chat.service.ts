import { Injectable, inject } from '@angular/core';
import { ApiService } from 'app/api/api.service';
import {
  deleteConvoLinkMutation,
  getConversationMessagesQuery,
  getConversationQuery,
} from 'app/api/documents/conversations';
import { type ErrorType, isFailure } from 'app/api/error-type';
import type { ConvoLink, Message } from 'app/api/models/conversation';
import type { PagedList } from 'app/api/models/paged-list';
import { translate } from 'app/core/language/texts';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { NotificationListService } from '../list/notification-list.service';
import { Outbox } from './outbox';

const pageSize = 20;

/** Reads and deletes conversations. */
@Injectable({ providedIn: 'root' })
export class ChatService extends ApiService {
  private readonly store = inject(StoreService);
  private readonly notifications = inject(NotificationListService);
  private readonly feedback = inject(FeedbackService);
  private readonly outbox = inject(Outbox);

  /**
   * Clears the badge for new messages, and marks notifications as read: `markRead()` those that open the list of
   * conversations, `markRead('convo', id)` those that open this conversation.
   */
  markRead(...page: string[]): void {
    this.store.capCounter('messages', 0);
    void this.notifications.markPageRead(['chat', ...page]);
  }

  /** Returns the conversation with its newest messages; null if the conversation doesn't exist. */
  getConvo(id: string): Promise<ConvoLink | ErrorType | null> {
    return this.ask(getConversationQuery, { id }, 'user');
  }

  /** Returns the newest messages, or the page at `nextToken`; null if the conversation was deleted. */
  async getMessages(id: string, nextToken?: string | null): Promise<PagedList<Message> | null> {
    const variables = { id, limit: pageSize, nextToken };
    const conversation = await this.ask(getConversationMessagesQuery, variables, 'user');
    if (isFailure(conversation)) return { items: [], nextToken: null, error: conversation };
    return conversation?.messages ?? null;
  }

  /** Resolves to whether the conversation is deleted. If not, it stays in the list and the user sees a toast. */
  async deleteConvo({ id }: ConvoLink): Promise<boolean> {
    const isGone = await this.feedback.whileLoading(null, () => this.delete(id!));
    if (isGone) {
      this.store.removeFromList('userChat', { id });
      this.outbox.forget(id!);
    } else {
      void this.feedback.showToast(translate('TOAST.ERRORS.deleteChat'), { duration: 3000, color: 'danger' });
    }
    return isGone;
  }

  /** Resolves to true also if the conversation was already deleted, or if only the response was lost. */
  private async delete(id: string): Promise<boolean> {
    const deleted = await this.ask(deleteConvoLinkMutation, { input: { id } }, 'user');
    return !isFailure(deleted) || (await this.getConvo(id)) === null;
  }
}
