import type { Address, Location } from './location';
import type { VideoAsset } from './media';
import type { Menu, MenuLink } from './menu';
import type { Timeline } from './timeline';

export interface Checklist {
  title?: string | null;
  listItems?: string[] | null;
}

/** A frequently asked question with its answer. */
export interface ExtraInfo {
  title?: string | null;
  content?: string | null;
  url?: string | null;
}

export interface Feature {
  title?: string | null;
  /** The name of the icon's family, followed by the icon's own name. */
  icon?: string[] | null;
}

/** An attraction of a venue or an event, such as a night swim. `bookUrl` is set if it can be booked. */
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

/** The content that the pages of venues and events share. */
export interface PageContent {
  address?: Address | null;
  location?: Location | null;

  logo?: string | null;
  images?: string[] | null;
  /** The address of a video on another website, such as YouTube or Vimeo. */
  video?: string | null;
  headerVideos?: string[] | null;
  videoData?: VideoAsset[] | null;
  cardVideos?: VideoAsset[] | null;
  pageVideos?: VideoAsset[] | null;

  menu?: Menu | null;
  menuUrlList?: MenuLink[] | null;
  menuPDFList?: MenuLink[] | null;
  menuImages?: string[] | null;

  features?: Feature[] | null;
  extraInfo?: ExtraInfo[] | null;
  checklist?: Checklist | null;
  sponsors?: Sponsor[] | null;
  timelines?: Timeline[] | null;
}

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    entityFeatures: EventFeature[];
  }
}
