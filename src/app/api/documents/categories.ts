/*
 * Reads a page of categories with their subcategories nested inside, so both levels arrive in one
 * request.
 */
import type { CategoriesReply } from '../models/categories';
import type { PagedList } from '../models/paged-list';
import type { Query } from '../query';

/**
 * The doubled s is part of the schema's field name. Subcategories come without the id, type and
 * priority that categories have.
 */
export const listCategoriesQuery: Query<PagedList<CategoriesReply>> = `
  query ListCategoriess($filter: ModelCategoriesFilterInput, $limit: Int, $nextToken: String) {
    listCategoriess(filter: $filter, limit: $limit, nextToken: $nextToken) {
      items {
        id title desc colour image showcaseImage zelkEditTitle citiesAvailable categoryCityCount type priority
        isHidden pinToDiscover discoverTitle icon
        subCategories { title desc colour image showcaseImage zelkEditTitle citiesAvailable categoryCityCount }
      }
      nextToken
    }
  }
`;
