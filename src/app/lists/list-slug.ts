import type { User } from 'app/api/models/user';
import { randomIntFromInterval } from 'app/core/utils/helpers/random';
import { urlFriendly } from 'app/core/utils/helpers/text';

/** The name of a list in addresses: its title, else with the user's name before it, else with four digits as well. */
export async function listSlug(
  title: string,
  user: User | null | undefined,
  isAvailable: (slug: string) => Promise<boolean>,
): Promise<string> {
  // Of a title in other than Latin letters, nothing may be left.
  let slug = urlFriendly(title) || 'list';
  if (await isAvailable(slug)) return slug;
  if (user) {
    slug = urlFriendly(`${user.username || `${user.firstName ?? ''}${user.lastName ?? ''}`}-${slug}`);
    if (await isAvailable(slug)) return slug;
  }
  return slug + Array.from({ length: 4 }, () => randomIntFromInterval(0, 3)).join('');
}
