import { EventType } from 'app/api/enums/app-enums';
import { environment } from 'environments/environment';
import type { DynamicLinkRequest } from '../dynamic-links/dynamic-links';
import { inEnglish } from '../language/texts';
import { validURL } from './helpers/text';

export type ShareLinkType =
  'event' | 'place' | 'list' | 'zododu' | 'user-saved-places' | 'promoter' | 'artist' | 'invite';

/** The fields that all shareable records have in common. */
export interface SharedItem {
  id?: string;
  type?: string | null;
  title?: string | null;
  /** The name of a promoter. */
  businessName?: string | null;
  firstName?: string | null;
  description?: string | null;
  city?: string | null;
  entity?: { title?: string | null } | null;
  publisherId?: string | null;
  /** The code with which friends join a list. Only invitations contain it. */
  securityCode?: string | null;

  mainImage?: string | null;
  images?: string[] | null;
  /**
   * The storage folder of an event's pictures, if it isn't "events". An event without pictures may show a picture of
   * its category, which is in another folder.
   */
  imagePrefixType?: string;
  profilePicture?: string | null;
  /** The picture of a promoter. */
  logo?: string | null;

  /**
   * Returns an event's date and time as text. It is a function because the text depends on the table of time zones,
   * which may still be loading when the item is created.
   */
  when?: () => string;
  /**
   * Returns the start of the occurrence that `when` describes, in milliseconds since 1970. The link opens the event's
   * page for this occurrence.
   */
  start?: () => number | undefined;
}

/** The parts of a link that depend on the item's type, such as "event". All other parts come from the item itself. */
interface Kind {
  path: string;
  /** The folder of the item's pictures. */
  folder?: string;
  /** Address of the preview picture for an item that has no picture. */
  image: string;
  title?: string;
  description?: string;
}

/**
 * The value of a link's parameter `invite` if the link contains no invitation code. Links from older versions of the
 * app never contain a code.
 */
export const withoutCode = 'true';

const { s3Url } = environment.aws;
const { general, place, list } = environment.shareImages;

/** Returns the link to an item in the app. `suffix` is added to the link's query, such as "&from=x". */
export function shareLink(
  type: ShareLinkType,
  item: SharedItem,
  imageFolder?: string,
  suffix = '',
): DynamicLinkRequest {
  const { path, folder = imageFolder, image, title, description } = kindOf(type, item, suffix);
  const picture = type === 'promoter' ? item.logo : item.mainImage || item.images?.[0];
  return {
    link: `https://${environment.website}share/${path}`,
    title: `${title ?? titleOf(item)} - Zelk Trovane`,
    description: description ? `${description} - Zelk Trovane` : inEnglish(() => descriptionOf(item)),
    // Pictures on other servers have no version in this size: use the default picture instead.
    image: picture && folder && !validURL(picture) ? `${s3Url}${folder}/400/${picture}` : image,
  };
}

function kindOf(type: ShareLinkType, item: SharedItem, suffix: string): Kind {
  if (!item.id) throw new Error(`A link of the kind ${type} needs an id`);
  const id = encodeURIComponent(item.id);
  switch (type) {
    case 'event': {
      const page = item.type === EventType.DEFAULT ? 'event' : 'repeat-event';
      const start = item.start?.();
      const date = start ? `&start=${start}` : '';
      return { path: `${page}?id=${id}${date}${suffix}`, folder: item.imagePrefixType ?? 'events', image: general };
    }
    case 'place':
      return { path: `place?id=${id}${suffix}`, folder: 'entities', image: place };
    case 'list':
      return { path: `zelk-list?id=${id}${suffix}`, image: list };
    case 'user-saved-places':
      return {
        path: `user-saved-places?id=${id}&invite=${encodeURIComponent(item.securityCode || withoutCode)}${suffix}`,
        image: list,
      };
    case 'zododu':
      return {
        path: `zododu?id=${id}${suffix}`,
        image: item.profilePicture ? `${s3Url}profile-pictures/400/${item.profilePicture}` : list,
        title: item.title || 'My Top 1% List',
        description:
          item.description || `Check out ${item.title ? `${item.title}'s` : 'my'} top 1% list on the Zelk Trovane App`,
      };
    case 'promoter':
      return { path: `promoter?id=${id}${suffix}`, folder: 'logo', image: general };
    case 'artist':
      return { path: `artist?id=${id}${suffix}`, folder: 'artist', image: general };
    case 'invite':
      return { path: `welcome?invitedBy=${id}`, image: general, title: 'Come join the party' };
    default:
      return { path: '', image: general };
  }
}

function titleOf({ title, businessName, firstName, entity, city }: SharedItem): string {
  const name = title || businessName || firstName || 'Zelk Trovane';
  return name + (entity?.title ? ` at ${entity.title}` : '') + (city ? `, ${city}` : '');
}

const descriptionOf = ({ when, entity, description }: SharedItem): string =>
  [when?.(), entity?.title].map((text) => (text ? `${text} - ` : '')).join('') +
  (description ? `${description}. ` : '');
