export const findCityByNameQuery = `
  query FindCityByName($title: String, $filter: ModelCityFilterInput, $limit: Int, $nextToken: String) {
    findCityByName(title: $title, filter: $filter, limit: $limit, nextToken: $nextToken) {
      items {
        id title description country continent currency timezoneOffset venueCount images createdAt updatedAt
        location { lat lon }
        areas { title parentArea location { lat lon } }
        config { events places }
      }
      nextToken
    }
  }
`;

export const listCitiesQuery = `
  query ListCitys($filter: ModelCityFilterInput, $limit: Int, $nextToken: String) {
    listCitys(filter: $filter, limit: $limit, nextToken: $nextToken) {
      items {
        id title description country continent currency timezoneOffset venueCount images
        location { lat lon }
        areas { title parentArea location { lat lon } }
        config { events places }
      }
      nextToken
    }
  }
`;

export const searchCitiesQuery = `
  query SearchCitys(
    $filter: SearchableCityFilterInput, $sort: SearchableCitySortInput, $limit: Int, $nextToken: String, $from: Int
  ) {
    searchCitys(filter: $filter, sort: $sort, limit: $limit, nextToken: $nextToken, from: $from) {
      items {
        id title city description country continent status currency timezoneOffset venueCount isZelkfluencerCity
        images createdAt updatedAt
        location { lat lon } areas { title parentArea images } config { events places zodavur }
      }
      nextToken total
    }
  }
`;
