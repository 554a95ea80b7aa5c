export const listCategoriesQuery = /* GraphQL */ `
  query ListCategoriess($filter: ModelCategoriesFilterInput, $limit: Int, $nextToken: String) {
    listCategoriess(filter: $filter, limit: $limit, nextToken: $nextToken) {
      items {
        id
        title
        image
        icon
        type
        categoryCityCount
        desc
        priority
        isHidden
        showcaseImage
        zelkEditTitle
        colour
        pinToDiscover
        discoverTitle
        citiesAvailable
        subCategories {
          title
          image
          categoryCityCount
          showcaseImage
          zelkEditTitle
          desc
          colour
          citiesAvailable
        }
      }
      nextToken
    }
  }
`;
