import type { User } from 'app/api/models/user';
import { randomIntFromInterval } from 'app/core/utils/helpers/random';
import { urlFriendly } from 'app/core/utils/helpers/text';

/**
 * The unique name of a list in URLs, made of its title: `"friday-drinks"`. If that is taken, the user's name comes
 * before it, and if that is taken as well, four digits come after it.
 */
export async function listSlug(
  title: string,
  user: User | null | undefined,
  isAvailable: (slug: string) => Promise<boolean>,
): Promise<string> {
  // A title without Latin letters may be empty in a URL.
  let slug = urlFriendly(title) || 'list';
  if (await isAvailable(slug)) return slug;
  if (user) {
    slug = urlFriendly(`${user.username || `${user.firstName ?? ''}${user.lastName ?? ''}`}-${slug}`);
    if (await isAvailable(slug)) return slug;
  }
  return slug + Array.from({ length: 4 }, () => randomIntFromInterval(0, 3)).join('');
}
