import type { User } from 'app/api/models/user';
import { fullName } from 'app/core/utils/helpers/full-name';

/** What a user is called; who signed up with an e-mail address hasn't told a name yet. */
export const userName = (user: User) => fullName(user) || user.email || user.phone;
