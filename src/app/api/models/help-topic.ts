/**
 * Describes help topics with their nested articles, and registers the topics as a list in the
 * store under `helpGuides`.
 */
export interface HelpArticle {
  index?: number | null;
  title?: string | null;
  content?: string | null;
  type?: string | null;
}

export interface HelpTopic {
  id?: string;
  index?: number | null;
  title?: string | null;
  subtitle?: string | null;
  icon?: string | null;
  color?: string | null;
  sections?: HelpArticle[] | null;
}

declare module 'app/core/store/slots' {
  interface ListSlots {
    helpGuides: HelpTopic;
  }
}
