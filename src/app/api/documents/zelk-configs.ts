export const getZelkConfigsQuery = `
  query GetZelkConfigs($id: ID!) {
    getZelkConfigs(id: $id) { id type token data createdAt updatedAt }
  }
`;
