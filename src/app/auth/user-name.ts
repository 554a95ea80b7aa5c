import type { User } from 'app/api/models/user';
import { fullName } from 'app/core/utils/helpers/full-name';

/** The user's name or, if they signed up without one, their e-mail address or phone number. */
export const userName = (user: User) => fullName(user) || user.email || user.phone;
