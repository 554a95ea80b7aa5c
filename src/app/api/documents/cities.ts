export const listCitiesQuery = /* GraphQL */ `
  query ListCitys($filter: ModelCityFilterInput, $limit: Int, $nextToken: String) {
    listCitys(filter: $filter, limit: $limit, nextToken: $nextToken) {
      items {
        id
        title
        areas {
          title
          parentArea
          location {
            lat
            lon
          }
        }
        config {
          events
          places
        }
        description
        country
        continent
        location {
          lat
          lon
        }
        timezoneOffset
        currency
        venueCount
        images
      }
      nextToken
    }
  }
`;
