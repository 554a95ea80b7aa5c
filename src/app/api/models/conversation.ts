import type { RecordStatus } from '../enums/app-enums';
import type { Entity } from './entity';
import type { PagedList } from './paged-list';
import type { Publisher } from './publisher';

/** A user's chat with a venue, a promoter or the app's operator. */
export interface ConvoLink {
  id?: string;
  userId?: string | null;
  publisherId?: string | null;
  entityId?: string | null;
  status?: RecordStatus | null;
  /** The user names of the two parties. Only they may read the chat. */
  owners?: string[] | null;
  createdAt?: number | null;
  updatedAt?: number | null;
  messages?: PagedList<Message> | null;
  entity?: Entity | null;
  publisher?: Publisher | null;
}

export interface Message {
  id?: string;
  messageConversationId?: string | null;
  content?: string | null;
  contentType?: string | null;
  author?: string | null;
  receiver?: string | null;
  /** The venue's id; "na" if the user chats with a promoter or the app's operator. */
  entity?: string | null;
  status?: RecordStatus | null;
  owners?: string[] | null;
  createdAt?: number | null;
  updatedAt?: number | null;
}

declare module 'app/core/store/slots' {
  interface ListSlots {
    userChat: ConvoLink;
  }
}
