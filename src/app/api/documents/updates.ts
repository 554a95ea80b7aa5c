import type { PagedList } from '../models/paged-list';
import type { Update } from '../models/update';
import type { Query } from '../query';

const update = `
  id title content type parentId parentTitle images url route isPinned metadata extra viewCount actionCount updatedAt
  createdAt
`;

export const getUpdateQuery: Query<Update | null> = `
  query GetUpdate($id: ID!) {
    getUpdate(id: $id) { ${update} }
  }
`;

export const listUpdatesByDateQuery: Query<PagedList<Update>> = `
  query ListUpdatesByDate(
    $parentId: ID, $updatedAt: ModelFloatKeyConditionInput, $sortDirection: ModelSortDirection,
    $filter: ModelUpdateFilterInput, $limit: Int, $nextToken: String
  ) {
    listUpdatesByDate(
      parentId: $parentId, updatedAt: $updatedAt, sortDirection: $sortDirection, filter: $filter, limit: $limit,
      nextToken: $nextToken
    ) {
      items { ${update} }
      nextToken
    }
  }
`;
