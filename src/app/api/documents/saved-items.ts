const savedItem = 'id title userId type itemId image authorId author createdAt updatedAt';

export const listSavedItemsQuery = `
  query ListUserSavedItemsQuery(
    $userId: ID, $createdAt: ModelStringKeyConditionInput, $sortDirection: ModelSortDirection,
    $filter: ModelUserSavedItemFilterInput, $limit: Int, $nextToken: String
  ) {
    listUserSavedItemsQuery(
      userId: $userId, createdAt: $createdAt, sortDirection: $sortDirection, filter: $filter, limit: $limit,
      nextToken: $nextToken
    ) {
      items { ${savedItem} }
      nextToken
    }
  }
`;

export const createUserSavedItemMutation = `
  mutation CreateUserSavedItem($input: CreateUserSavedItemInput!, $condition: ModelUserSavedItemConditionInput) {
    createUserSavedItem(input: $input, condition: $condition) { ${savedItem} }
  }
`;

export const deleteUserSavedItemMutation = `
  mutation DeleteUserSavedItem($input: DeleteUserSavedItemInput!, $condition: ModelUserSavedItemConditionInput) {
    deleteUserSavedItem(input: $input, condition: $condition) { ${savedItem} }
  }
`;
