const message = 'id messageConversationId content contentType author receiver owners createdAt updatedAt';

export const getUserConversationsQuery = `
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

export const getConversationQuery = `
  query GetConvoLink($id: ID!) {
    getConvoLink(id: $id) {
      id owners createdAt updatedAt
      messages(sortDirection: DESC, limit: 20) { items { ${message} } nextToken }
      entity { id title logo } publisher { id cognitoUsername businessName logo }
    }
  }
`;

export const getConversationMessagesQuery = `
  query GetConvoLink($id: ID!, $nextToken: String, $limit: Int) {
    getConvoLink(id: $id) {
      messages(sortDirection: DESC, nextToken: $nextToken, limit: $limit) {
        items { ${message} }
        nextToken
      }
    }
  }
`;

export const createConvoLinkMutation = `
  mutation CreateConvoLink($input: CreateConvoLinkInput!) {
    createConvoLink(input: $input) { id }
  }
`;

export const updateConvoLinkMutation = `
  mutation UpdateConvoLink($input: UpdateConvoLinkInput!) {
    updateConvoLink(input: $input) { id owners }
  }
`;

export const deleteConvoLinkMutation = `
  mutation DeleteConvoLink($input: DeleteConvoLinkInput!) {
    deleteConvoLink(input: $input) { id }
  }
`;

export const createMessageMutation = `
  mutation CreateMessage($input: CreateMessageInput!) {
    createMessage(input: $input) { id owners }
  }
`;
