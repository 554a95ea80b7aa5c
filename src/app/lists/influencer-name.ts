import type { User } from 'app/api/models/user';
import { translate } from 'app/core/language/texts';
import { fullName } from 'app/core/utils/helpers/full-name';

/** The name to show for an influencer: the handle, since people know influencers by it, else the full name. */
export const influencerName = (user?: User | null): string =>
  user?.social?.instagram || (user && fullName(user)) || translate('REVIEW.anonymous');
