import type { ConvoLink } from 'app/api/models/conversation';
import { translate } from 'app/core/language/texts';
import { nameOf } from 'app/core/utils/helpers/venue-or-promoter';
import { pictureAddress } from 'app/shared/media/media-address';
import { isWithOperator } from './new-conversation';

/**
 * The venue, promoter or operator that the user is chatting with, as shown in the list of conversations and on the
 * conversation's page.
 */
export interface Counterpart {
  name: string;
  /** The URL of a picture. */
  logo?: string | null;
  /** The route of the venue's or promoter's page; undefined for the operator, or if the id isn't loaded. */
  page?: string[];
}

export function counterpartOf(conversation: ConvoLink): Counterpart {
  if (isWithOperator(conversation)) return { name: 'Zelk Trovane', logo: 'assets/logo/icon.png' };
  const { entity, publisher } = conversation;
  const { id, logo } = entity ?? publisher ?? {};
  return {
    name: nameOf(entity ?? publisher) || publisher?.firstName || translate('CHAT.nobody'),
    logo: pictureAddress(logo, 'logo', 100),
    page: id ? [entity ? '/place' : '/promoter', id] : undefined,
  };
}
