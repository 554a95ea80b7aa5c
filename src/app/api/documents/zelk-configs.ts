import type { ZelkConfigs } from '../models/zelk-configs';
import type { Query } from '../query';

export const getZelkConfigsQuery: Query<ZelkConfigs | null> = `
  query GetZelkConfigs($id: ID!) {
    getZelkConfigs(id: $id) { id type token data createdAt updatedAt }
  }
`;
