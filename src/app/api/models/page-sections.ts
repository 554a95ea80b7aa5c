// What the pages of venues and events have in common.

export interface Checklist {
  title?: string | null;
  listItems?: string[] | null;
}

/** A frequent question with its answer. */
export interface ExtraInfo {
  title?: string | null;
  content?: string | null;
  url?: string | null;
}

export interface Feature {
  title?: string | null;
  /** The icon family, then the icon's name. */
  icon?: string[] | null;
}

/** Something to book or to look forward to, with pictures. */
export interface EventFeature {
  title?: string | null;
  description?: string | null;
  images?: string[] | null;
  bookUrl?: string | null;
  status?: string | null;
}

export interface Sponsor {
  id?: string;
  title?: string | null;
  logo?: string | null;
  desc?: string | null;
}

export interface Socials {
  facebook?: string | null;
  instagram?: string | null;
  linkedIn?: string | null;
  tiktok?: string | null;
  twitter?: string | null;
}
