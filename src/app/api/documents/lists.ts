/*
 * Holds the GraphQL documents that read place lists and change the lists, their places and their
 * members. Three kinds of record work together: the list, a link that puts one place into it at an
 * orderIndex, and a link that ties a user to it. A full read of a list brings its first places,
 * and the nextToken of collectionLink then feeds the page query. Several reads share the operation
 * name GetPlaceCollection, so that name alone does not tell which document was sent.
 */
import type { PagedList } from '../models/paged-list';
import type { PlaceCollection, PlaceCollectionEntity, UserWishListLink } from '../models/place-collection';
import type { User } from '../models/user';
import type { Query } from '../query';

/**
 * Spliced into the replies that create a list and that add a place to one. Its place and user
 * links carry bare ids, without the nested entity or user that the reads select, so such a reply
 * cannot fill a list screen by itself. GraphQL rejects a field name that the schema lacks, so
 * remminderSet has to keep this spelling.
 */
const newList = `
  id title userId description city area areas isPublic owners dateTime createdAt updatedAt
  location { lat lon }
  collectionLink {
    items { id listId entityId orderIndex usersVisited owner createdAt updatedAt }
    nextToken
  }
  users { items { id userId listId remminderSet createdAt updatedAt } nextToken }
`;

/**
 * limit and nextToken page through the user's links to lists, not through the places. Each row has
 * two ids: its own, which names the membership, and listId, which names the list. Places stop at
 * 20 a list, so a call with limit 10 brings at most 10 lists and 200 places; a nextToken inside
 * collectionLink shows that a list holds more.
 */
export const getUserListsQuery: Query<User | null> = `
  query GetUser($id: ID!, $nextToken: String, $limit: Int) {
    getUser(id: $id) {
      lists(nextToken: $nextToken, limit: $limit) {
        items {
          id userId listId remminderSet createdAt updatedAt
          list {
            id title userId description headerImg city isPublic owners dateTime
            collectionLink(limit: 20) {
              items {
                id orderIndex usersVisited images
                entity { id title publisherId city logo images location { lat lon } }
              }
              nextToken
            }
            users { items { user { id firstName lastName profilePicture } } nextToken }
          }
        }
        nextToken
      }
    }
  }
`;

/**
 * The default of 20 applies only when the caller leaves limit out; an explicit null overrides it.
 * The limit covers places, not users. For a list of 45 places, this query brings up to 20, and
 * getListPlacesPageQuery has to fetch the rest. Those later places come without status, area,
 * contact details or booking config, so code that handles both kinds has to accept that these are
 * absent.
 */
export const getListQuery: Query<PlaceCollection | null> = `
  query GetPlaceCollection($id: ID!, $limit: Int = 20) {
    getPlaceCollection(id: $id) {
      id title userId description headerImg city isPublic status dateTime likes createdAt updatedAt
      collectionLink(limit: $limit) {
        items {
          id entityId orderIndex usersVisited images
          entity {
            id title status publisherId city area summary email phone logo images bookingUrl
            publisher { phone }
            location { lat lon }
            config {
              canBook
              bookingConfig {
                type bookingProvider bookingProviderUsername bookingPhoneNumber bookingEmails canAutoBook
                bookingDurationMins
                serviceCategories { title color status } bookingTypes { title desc }
              }
            }
          }
        }
        nextToken
      }
      users {
        items { remminderSet user { id firstName lastName profilePicture social { instagram } } }
        nextToken
      }
    }
  }
`;

/**
 * Continues from the nextToken of the collectionLink that getListQuery returned, until the token
 * comes back null. limit has no default here, so pass the size used for the first page if the
 * pages are to match.
 */
export const getListPlacesPageQuery: Query<PlaceCollection | null> = `
  query GetPlaceCollection($id: ID!, $limit: Int, $nextToken: String) {
    getPlaceCollection(id: $id) {
      collectionLink(limit: $limit, nextToken: $nextToken) {
        items {
          id entityId orderIndex usersVisited images
          entity { id title publisherId city logo images location { lat lon } }
        }
        nextToken
      }
    }
  }
`;

/**
 * The id is that of the link between list and place, as in the items of collectionLink, and not
 * the id of the list or of the place.
 */
export const getListPlaceVisitorsQuery: Query<PlaceCollectionEntity | null> = `
  query GetPlaceCollectionEntity($id: ID!) {
    getPlaceCollectionEntity(id: $id) { id usersVisited }
  }
`;

/**
 * Reads what is needed to add a place to a list: its places, and the user names of its members. Only members may read
 * the user names, since some are phone numbers.
 */
export const getListForNewPlaceQuery: Query<PlaceCollection | null> = `
  query GetPlaceCollection($id: ID!) {
    getPlaceCollection(id: $id) {
      id owners
      collectionLink(limit: 1000) { items { id entityId orderIndex } nextToken }
    }
  }
`;

/**
 * Brings the text without places or users, so the result cannot replace a list that getListQuery
 * has read.
 */
export const getListDescriptionQuery: Query<PlaceCollection | null> = `
  query GetPlaceCollection($id: ID!) {
    getPlaceCollection(id: $id) { id description }
  }
`;

/**
 * Reads the code with which friends join a list. It has a query of its own, since the backend may refuse this field,
 * which would make a larger query fail.
 */
export const getListCodeQuery: Query<PlaceCollection | null> = `
  query GetPlaceCollection($id: ID!) {
    getPlaceCollection(id: $id) { id securityCode }
  }
`;

/** Finds a list by its handle, to check whether the handle is taken. */
export const userPlaceListByUsernameQuery: Query<PagedList<PlaceCollection>> = `
  query UserPlaceListByUsername($username: String) {
    userPlaceListByUsername(username: $username, limit: 1) { items { id } }
  }
`;

export const createPlaceCollectionMutation: Query<PlaceCollection> = `
  mutation CreatePlaceCollection($input: CreatePlaceCollectionInput!, $condition: ModelPlaceCollectionConditionInput) {
    createPlaceCollection(input: $input, condition: $condition) { ${newList} }
  }
`;

/**
 * The reply holds the id alone, so the caller has to merge its changes into its own copy or read
 * the list again.
 */
export const updatePlaceCollectionMutation: Query<PlaceCollection> = `
  mutation UpdatePlaceCollection($input: UpdatePlaceCollectionInput!, $condition: ModelPlaceCollectionConditionInput) {
    updatePlaceCollection(input: $input, condition: $condition) { id }
  }
`;

/**
 * Adds a place by creating a link record. The reply carries the parent list too, but the entity
 * comes without its location, which a map would still have to get from one of the list reads.
 */
export const createPlaceCollectionEntityMutation: Query<PlaceCollectionEntity> = `
  mutation CreatePlaceCollectionEntity(
    $input: CreatePlaceCollectionEntityInput!, $condition: ModelPlaceCollectionEntityConditionInput
  ) {
    createPlaceCollectionEntity(input: $input, condition: $condition) {
      id listId entityId orderIndex usersVisited owner createdAt updatedAt
      entity { id title logo images }
      list { ${newList} }
    }
  }
`;

/**
 * Works on the link, where orderIndex and usersVisited are kept, so the change holds for this list
 * and leaves the place itself alone.
 */
export const updatePlaceCollectionEntityMutation: Query<PlaceCollectionEntity> = `
  mutation UpdatePlaceCollectionEntity(
    $input: UpdatePlaceCollectionEntityInput!, $condition: ModelPlaceCollectionEntityConditionInput
  ) {
    updatePlaceCollectionEntity(input: $input, condition: $condition) { id }
  }
`;

/**
 * Removes the link and not the place, which other lists may still point to.
 */
export const deletePlaceCollectionEntityMutation: Query<PlaceCollectionEntity> = `
  mutation DeletePlaceCollectionEntity(
    $input: DeletePlaceCollectionEntityInput!, $condition: ModelPlaceCollectionEntityConditionInput
  ) {
    deletePlaceCollectionEntity(input: $input, condition: $condition) { id }
  }
`;

/**
 * Ties a user to a list. The reply nests the list with a preview of its places and members, much
 * like a row of getUserListsQuery, so it can be shown without a second read. collectionLink has no
 * limit here, so the number of places may differ from the 20 of that query.
 */
export const createUserWishListLinkMutation: Query<UserWishListLink> = `
  mutation CreateUserWishListLink(
    $input: CreateUserWishListLinkInput!, $condition: ModelUserWishListLinkConditionInput
  ) {
    createUserWishListLink(input: $input, condition: $condition) {
      id userId listId remminderSet createdAt updatedAt
      list {
        id title userId description headerImg city area areas isPublic owners dateTime
        location { lat lon }
        collectionLink {
          items {
            id orderIndex usersVisited images
            entity { id title publisherId city logo images location { lat lon } }
          }
          nextToken
        }
        users { items { user { id firstName lastName profilePicture } } nextToken }
      }
    }
  }
`;

/**
 * Ends one user's tie to a list by deleting the link record; the list itself is a separate record.
 */
export const deleteUserWishListLinkMutation: Query<UserWishListLink> = `
  mutation DeleteUserWishListLink(
    $input: DeleteUserWishListLinkInput!, $condition: ModelUserWishListLinkConditionInput
  ) {
    deleteUserWishListLink(input: $input, condition: $condition) { id }
  }
`;

/**
 * Sent as a query with separate variables instead of an input object. The field returns a plain
 * string, so it has no selection set. All the variables are nullable, so GraphQL itself does not
 * stop a call that lacks the id or the code.
 */
export const addUserToEntityListOwnersQuery: Query<string> = `
  query AddUserToEntityListOwners(
    $id: String, $code: String, $userId: String, $cognitoUsername: String, $placeFirst: Boolean, $env: String
  ) {
    addUserToEntityListOwners(
      id: $id, code: $code, userId: $userId, cognitoUsername: $cognitoUsername, placeFirst: $placeFirst, env: $env
    )
  }
`;
