import type { ConvoLink } from 'app/api/models/conversation';
import { translate } from 'app/core/language/texts';
import { nameOf } from 'app/core/utils/helpers/venue-or-promoter';
import { pictureAddress } from 'app/shared/media/media-address';
import { isWithOperator } from './new-conversation';

/** Whom a user has a conversation with, as its row and its page show them. */
export interface Counterpart {
  name: string;
  /** The address of a picture. */
  logo?: string | null;
  /** Their page in the app; the operator has none. */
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
