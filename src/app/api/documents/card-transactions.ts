/*
 * Reads a user's card transactions, as lists by user, by user and publisher or by user and venue,
 * or singly by id, and asks the server to remove a card. The row text is built in layers: a base
 * selection shared by the four reads, then the location and brand that the lists add. A field
 * added to the base therefore reaches all of them, including what gets saved on the device.
 */
import type { CardTransactions } from '../models/card-transaction';
import type { PagedList } from '../models/paged-list';
import type { Query } from '../query';

// Leaves out the details of the payment card: the transactions are saved on the device, and card data shouldn't be.
const transaction = `
  id userId owner entityId publisherId type amount currency cleared offer ttl created updated datetime
  entity { id title logo location { lat lon } }
`;

/**
 * Must stay below the constant it interpolates, because template strings are evaluated as the
 * module loads.
 */
const transactionRow = `
  ${transaction}
  location { id address city countryCode postcode timezone geolocation }
  brand { id name logoURL }
`;

const metadata = 'title userId publisherId brandId entityId gender dob cognitoUsername';

export const listCardTransactionsByUserQuery: Query<PagedList<CardTransactions>> = `
  query ListCardTransactionsByUser(
    $userId: String, $created: ModelStringKeyConditionInput, $sortDirection: ModelSortDirection,
    $filter: ModelCardTransactionsFilterInput, $limit: Int, $nextToken: String
  ) {
    listCardTransactionsByUser(
      userId: $userId, created: $created, sortDirection: $sortDirection, filter: $filter, limit: $limit,
      nextToken: $nextToken
    ) {
      items { ${transactionRow} }
      nextToken
    }
  }
`;

/**
 * The index takes one key for user and publisher together, so the caller passes the combined value
 * and not two ids. GraphQL names are case-sensitive, so the lower-case c in the field name
 * matters.
 */
export const listCardTransactionsByPublisherQuery: Query<PagedList<CardTransactions>> = `
  query ListcardTransactionsByUserAndPublisher(
    $userPublisherId: String, $created: ModelStringKeyConditionInput, $sortDirection: ModelSortDirection,
    $filter: ModelCardTransactionsFilterInput, $limit: Int, $nextToken: String
  ) {
    listcardTransactionsByUserAndPublisher(
      userPublisherId: $userPublisherId, created: $created, sortDirection: $sortDirection, filter: $filter,
      limit: $limit, nextToken: $nextToken
    ) {
      items { userEntityId userPublisherId ${transactionRow} }
      nextToken
    }
  }
`;

export const listCardTransactionsByVenueQuery: Query<PagedList<CardTransactions>> = `
  query ListcardTransactionsByUserAndEntity(
    $userEntityId: String, $created: ModelStringKeyConditionInput, $sortDirection: ModelSortDirection,
    $filter: ModelCardTransactionsFilterInput, $limit: Int, $nextToken: String
  ) {
    listcardTransactionsByUserAndEntity(
      userEntityId: $userEntityId, created: $created, sortDirection: $sortDirection, filter: $filter, limit: $limit,
      nextToken: $nextToken
    ) {
      items { userEntityId userPublisherId ${transactionRow} }
      nextToken
    }
  }
`;

/**
 * Builds on the base selection and not on the list row, because location and brand are written out
 * here with their metadata.
 */
export const getCardTransactionQuery: Query<CardTransactions | null> = `
  query GetCardTransactions($id: ID!) {
    getCardTransactions(id: $id) {
      ${transaction}
      userEntityId userPublisherId
      location {
        id address city countryCode postcode timezone geolocation
        metadata { ${metadata} }
      }
      brand { id name logoURL metadata { ${metadata} } }
    }
  }
`;

/**
 * AWSJSON is a scalar that travels as text, so $input has to be a JSON-encoded string, not an
 * object. The reply is a scalar too, hence no selection in braces.
 */
export const fidelRemoveUserCardQuery: Query<string> = `
  query FidelRemoveUserCard($input: AWSJSON) {
    fidelRemoveUserCard(input: $input)
  }
`;
