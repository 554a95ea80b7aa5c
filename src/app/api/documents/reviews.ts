/*
 * Holds the GraphQL documents that read one review, page through the reviews of a venue or
 * publisher, and create a review. The paged reads go through the parent, so each page repeats its
 * rating and review count beside the rows. Both ask for descending order.
 */
import type { Entity } from '../models/entity';
import type { Publisher } from '../models/publisher';
import type { Review } from '../models/review';
import type { Query } from '../query';

/**
 * Selects the reviewer's first name without the last name, which the paged reads do include.
 */
export const getReviewQuery: Query<Review | null> = `
  query GetReview($id: ID!) {
    getReview(id: $id) {
      id userId entityId review score feedback dateOfVisit status createdAt updatedAt
      scores { food vibe service value overall }
      user { id firstName profilePicture }
    }
  }
`;

export const venueReviewsQuery: Query<Entity | null> = `
  query GetEntity($id: ID!, $limit: Int, $nextToken: String) {
    getEntity(id: $id) {
      id title logo city publisherId categories reviewRating reviewCount reviewsDisabled
      reviews(sortDirection: DESC, limit: $limit, nextToken: $nextToken) {
        items {
          id entityId review score feedback dateOfVisit status createdAt updatedAt
          scores { food vibe service value overall }
          user { id firstName lastName profilePicture }
        }
        nextToken
      }
    }
  }
`;

export const publisherReviewsQuery: Query<Publisher | null> = `
  query GetPublisher($id: ID!, $limit: Int, $nextToken: String) {
    getPublisher(id: $id) {
      id businessName logo reviewRating reviewCount reviewsDisabled
      reviews(sortDirection: DESC, limit: $limit, nextToken: $nextToken) {
        items {
          id entityId review score feedback dateOfVisit status createdAt updatedAt
          scores { food vibe service value overall } user { id firstName lastName profilePicture }
        }
        nextToken
      }
    }
  }
`;

/**
 * Returns the id and the text alone; scores, status and user have to be read with getReviewQuery,
 * using that id.
 */
export const createReviewMutation: Query<Review> = `
  mutation CreateReview($input: CreateReviewInput!) {
    createReview(input: $input) { id review }
  }
`;
