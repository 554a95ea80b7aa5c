import type { PagedList } from '../models/paged-list';
import type { UserSavedItem } from '../models/place-collection';
import type { Query } from '../query';

const savedItem = 'id title userId type itemId image authorId author createdAt updatedAt';

export const listSavedItemsQuery: Query<PagedList<UserSavedItem>> = `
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

export const createUserSavedItemMutation: Query<UserSavedItem> = `
  mutation CreateUserSavedItem($input: CreateUserSavedItemInput!, $condition: ModelUserSavedItemConditionInput) {
    createUserSavedItem(input: $input, condition: $condition) { ${savedItem} }
  }
`;

export const deleteUserSavedItemMutation: Query<UserSavedItem> = `
  mutation DeleteUserSavedItem($input: DeleteUserSavedItemInput!, $condition: ModelUserSavedItemConditionInput) {
    deleteUserSavedItem(input: $input, condition: $condition) { ${savedItem} }
  }
`;
