import type { TableBookingRequest } from '../models/booking';
import type { Event } from '../models/event';
import type { PagedList } from '../models/paged-list';
import type { User } from '../models/user';
import type { Query } from '../query';
import { address, eventPlace, eventTables } from './selections';

const requestedTable = `
  id title capacity price disclaimer instructions quantityAvailable tablesBooked parentType entityId eventId
  repeatEventId status owner createdAt updatedAt
  includes { title quantity description } entity { id title username }
`;

const tableRequest = `
  id userId eventId tableId status paid amountPaid message owners createdAt updatedAt
  table { ${requestedTable} }
`;

export const eventTablesQuery: Query<Event | null> = `
  query GetEvent($id: ID!) {
    getEvent(id: $id) {
      status
      tables { ${eventTables} }
    }
  }
`;

export const getTableRequestQuery: Query<TableBookingRequest | null> = `
  query GetTableBookingRequest($id: ID!) {
    getTableBookingRequest(id: $id) { ${tableRequest} }
  }
`;

export const tableRequestsByUserEventQuery: Query<PagedList<TableBookingRequest>> = `
  query TableRequestsByUserEvent(
    $userId: ID, $eventId: ModelIDKeyConditionInput, $sortDirection: ModelSortDirection,
    $filter: ModelTableBookingRequestFilterInput, $limit: Int, $nextToken: String
  ) {
    tableRequestsByUserEvent(
      userId: $userId, eventId: $eventId, sortDirection: $sortDirection, filter: $filter, limit: $limit,
      nextToken: $nextToken
    ) {
      items {
        id userId eventId tableId status paid amountPaid message owners createdAt updatedAt
        table { event { id title status entity { id title username } } ${requestedTable} }
      }
      nextToken
    }
  }
`;

export const getUserTableRequestsQuery: Query<User | null> = `
  query GetUser($id: ID!) {
    getUser(id: $id) {
      tableBookings(sortDirection: DESC) {
        items {
          id userId eventId tableId status paid amountPaid message owners createdAt updatedAt
          table {
            id title capacity price disclaimer instructions quantityAvailable tablesBooked parentType entityId eventId
            repeatEventId status
            includes { title quantity description } entity { id title location { lat lon } }
            event { title status dateTime endDate ${eventPlace} address { ${address} } entity { id title location { lat lon } } }
          }
        }
      }
    }
  }
`;

export const createTableBookingRequestMutation: Query<TableBookingRequest> = `
  mutation CreateTableBookingRequest(
    $input: CreateTableBookingRequestInput!, $condition: ModelTableBookingRequestConditionInput
  ) {
    createTableBookingRequest(input: $input, condition: $condition) { id }
  }
`;

export const deleteTableBookingRequestMutation: Query<TableBookingRequest> = `
  mutation DeleteTableBookingRequest(
    $input: DeleteTableBookingRequestInput!, $condition: ModelTableBookingRequestConditionInput
  ) {
    deleteTableBookingRequest(input: $input, condition: $condition) { id }
  }
`;
