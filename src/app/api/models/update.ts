/** A news post of a venue, a promoter or an event. */
export interface Update {
  id?: string;
  title?: string | null;
  content?: string | null;
  type?: string | null;
  /** The type and id of the venue, promoter or event that the post belongs to, joined by "-". */
  parentId?: string | null;
  parentTitle?: string | null;
  images?: string[] | null;
  url?: string | null;
  route?: string | null;
  isPinned?: boolean | null;
  metadata?: string | null;
  extra?: string | null;
  viewCount?: number | null;
  actionCount?: number | null;
  createdAt?: number | null;
  updatedAt?: number | null;
}
