export const getReviewQuery = `
  query GetReview($id: ID!) {
    getReview(id: $id) {
      id userId entityId review score feedback dateOfVisit status createdAt updatedAt
      scores { food vibe service value overall }
      user { id cognitoUsername firstName profilePicture }
    }
  }
`;

export const venueReviewsQuery = `
  query GetEntity($id: ID!, $limit: Int, $nextToken: String) {
    getEntity(id: $id) {
      id title logo city publisherId categories reviewRating reviewCount reviewsDisabled
      reviews(sortDirection: DESC, limit: $limit, nextToken: $nextToken) {
        items {
          id entityId review score feedback dateOfVisit status createdAt updatedAt
          scores { food vibe service value overall }
          user { id cognitoUsername firstName lastName profilePicture }
        }
        nextToken
      }
    }
  }
`;

export const publisherReviewsQuery = `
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

export const createReviewMutation = `
  mutation CreateReview($input: CreateReviewInput!) {
    createReview(input: $input) { id review }
  }
`;
