/*
 * Covers messaging between a user and a venue or publisher: the inbox, one conversation, older
 * messages, and the writes. Control usually runs from the inbox to a conversation with its latest
 * messages, and then back through older pages by token. Messages are read newest first, so a view
 * that shows the latest at the bottom has to reverse them.
 */
import type { ConvoLink, Message } from '../models/conversation';
import type { User } from '../models/user';
import type { Query } from '../query';

const message = 'id messageConversationId content contentType author receiver owners createdAt updatedAt';

/**
 * Descending order with a limit of 1 picks the newest message as the preview of a conversation. A
 * conversation without messages gives an empty items list.
 */
export const getUserConversationsQuery: Query<User | null> = `
  query GetUser($id: ID!, $nextToken: String, $limit: Int) {
    getUser(id: $id) {
      conversations(sortDirection: DESC, nextToken: $nextToken, limit: $limit) {
        items {
          id createdAt updatedAt
          messages(sortDirection: DESC, limit: 1) { items { content author } }
          entity { title logo } publisher { cognitoUsername businessName logo }
        }
        nextToken
      }
    }
  }
`;

/**
 * Brings the newest 20 messages. For message 21 and older, its nextToken goes to
 * getConversationMessagesQuery, which uses the same sort order and message fields.
 */
export const getConversationQuery: Query<ConvoLink | null> = `
  query GetConvoLink($id: ID!) {
    getConvoLink(id: $id) {
      id owners createdAt updatedAt
      messages(sortDirection: DESC, limit: 20) { items { ${message} } nextToken }
      entity { id title logo } publisher { id cognitoUsername businessName logo }
    }
  }
`;

export const getConversationMessagesQuery: Query<ConvoLink | null> = `
  query GetConvoLink($id: ID!, $nextToken: String, $limit: Int) {
    getConvoLink(id: $id) {
      messages(sortDirection: DESC, nextToken: $nextToken, limit: $limit) {
        items { ${message} }
        nextToken
      }
    }
  }
`;

export const createConvoLinkMutation: Query<ConvoLink> = `
  mutation CreateConvoLink($input: CreateConvoLinkInput!) {
    createConvoLink(input: $input) { id }
  }
`;

export const updateConvoLinkMutation: Query<ConvoLink> = `
  mutation UpdateConvoLink($input: UpdateConvoLinkInput!) {
    updateConvoLink(input: $input) { id owners }
  }
`;

export const deleteConvoLinkMutation: Query<ConvoLink> = `
  mutation DeleteConvoLink($input: DeleteConvoLinkInput!) {
    deleteConvoLink(input: $input) { id }
  }
`;

export const createMessageMutation: Query<Message> = `
  mutation CreateMessage($input: CreateMessageInput!) {
    createMessage(input: $input) { id owners }
  }
`;
