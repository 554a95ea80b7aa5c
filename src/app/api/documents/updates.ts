const update = `
  id title content type parentId parentTitle images url route isPinned metadata extra viewCount actionCount updatedAt
  createdAt
`;

export const getUpdateQuery = `
  query GetUpdate($id: ID!) {
    getUpdate(id: $id) { ${update} }
  }
`;

export const listUpdatesByDateQuery = `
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
