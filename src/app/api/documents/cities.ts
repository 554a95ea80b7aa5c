/*
 * Reads cities in three ways: by title through an index, as a plain paged list, and through the
 * search service. The selections differ slightly, so code that accepts a city from more than one
 * of them must allow for absent fields, such as createdAt in the plain list.
 */
import type { City } from '../models/city';
import type { PagedList } from '../models/paged-list';
import type { Query } from '../query';

export const findCityByNameQuery: Query<PagedList<City>> = `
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

/**
 * Has no key to narrow the read, so $filter only drops rows after they are read and a page can be
 * shorter than $limit.
 */
export const listCitiesQuery: Query<PagedList<City>> = `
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

/**
 * Can skip ahead with $from: a limit of 20 and a from of 40 starts at the 41st match. total counts
 * the matches, not the rows on the page.
 */
export const searchCitiesQuery: Query<PagedList<City>> = `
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
