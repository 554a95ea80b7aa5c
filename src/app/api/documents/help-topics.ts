export const listHelpTopicsQuery = `
  query ListHelpTopics($filter: ModelHelpTopicFilterInput, $limit: Int, $nextToken: String) {
    listHelpTopics(filter: $filter, limit: $limit, nextToken: $nextToken) {
      items { id title index subtitle icon color sections { title index content type } }
      nextToken
    }
  }
`;
