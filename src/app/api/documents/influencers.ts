/*
 * Holds the GraphQL documents that search influencers, read one user's profile and browse place
 * collections. The two collection queries splice in the same selection, so their rows have one
 * shape and the same code can show both. The influencer search takes its social fields from the
 * shared selections, while the profile asks for the instagram field alone.
 */
import type { PagedList } from '../models/paged-list';
import type { PlaceCollection } from '../models/place-collection';
import type { User } from '../models/user';
import type { Query } from '../query';
import { socials } from './selections';

/**
 * A field added here is fetched for each row by both collection queries. The nested collectionLink
 * and users take no limit, so the backend decides how many come back.
 */
const publicList = `
  id title userId description headerImg city area areas isPublic dateTime saved views score lockCriteria
  createdAt updatedAt
  location { lat lon }
  collectionLink {
    items { id orderIndex images entity { id title status city area images } }
    nextToken
  }
  users { items { user { id username firstName lastName summary profilePicture social { instagram } } } }
`;

/**
 * There is no paging variable beside input and env, so whatever steers the page has to travel
 * inside input.
 */
export const searchInfluencersQuery: Query<PagedList<User>> = `
  query SearchElasticInfluencers($input: SearchElasticInfluencersInput, $env: String) {
    searchElasticInfluencers(input: $input, env: $env) {
      items {
        id username firstName lastName city profilePicture isInfluencer
        social { ${socials} }
        lists { items { id } nextToken }
      }
      nextToken
    }
  }
`;

export const getInfluencerQuery: Query<User | null> = `
  query GetUser($id: ID!) {
    getUser(id: $id) {
      id status firstName lastName preferredTitle summary bio profilePicture isInfluencer placesAddedToListCount
      social { instagram }
    }
  }
`;

export const searchPlaceCollectionsQuery: Query<PagedList<PlaceCollection>> = `
  query SearchPlaceCollections(
    $filter: SearchablePlaceCollectionFilterInput, $sort: SearchablePlaceCollectionSortInput, $limit: Int,
    $nextToken: String, $from: Int
  ) {
    searchPlaceCollections(filter: $filter, sort: $sort, limit: $limit, nextToken: $nextToken, from: $from) {
      items { ${publicList} }
      nextToken
    }
  }
`;

/**
 * isPublic is declared as a String, so it has to be sent as text and not as a JavaScript boolean.
 */
export const listPublicListsQuery: Query<PagedList<PlaceCollection>> = `
  query ListUserListsByIsPublic(
    $isPublic: String, $createdAt: ModelStringKeyConditionInput, $sortDirection: ModelSortDirection,
    $filter: ModelPlaceCollectionFilterInput, $limit: Int, $nextToken: String
  ) {
    listUserListsByIsPublic(
      isPublic: $isPublic, createdAt: $createdAt, sortDirection: $sortDirection, filter: $filter, limit: $limit,
      nextToken: $nextToken
    ) {
      items { ${publicList} }
      nextToken
    }
  }
`;
