/*
 * Holds the GraphQL document that reads help topics with their sections, one page at a time; pass
 * the returned nextToken back to get the following page.
 */
import type { HelpTopic } from '../models/help-topic';
import type { PagedList } from '../models/paged-list';
import type { Query } from '../query';

export const listHelpTopicsQuery: Query<PagedList<HelpTopic>> = `
  query ListHelpTopics($filter: ModelHelpTopicFilterInput, $limit: Int, $nextToken: String) {
    listHelpTopics(filter: $filter, limit: $limit, nextToken: $nextToken) {
      items { id title index subtitle icon color sections { title index content type } }
      nextToken
    }
  }
`;
