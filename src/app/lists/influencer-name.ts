import type { User } from 'app/api/models/user';
import { translate } from 'app/core/language/texts';
import { fullName } from 'app/core/utils/helpers/full-name';

/** People know influencers by their handle. */
export const influencerName = (user?: User | null): string =>
  user?.social?.instagram || (user && fullName(user)) || translate('REVIEW.anonymous');
