import type { User } from 'app/api/models/user';
import { randomIntFromInterval } from 'app/core/utils/helpers/random';
import { urlFriendly } from 'app/core/utils/helpers/text';

/**
 * Creates a unique name for a list's URL from the list's title: `"friday-drinks"`. If this name is taken, puts the
 * user's name in front. If the longer name is taken as well, appends four digits.
 */
export async function listSlug(
  title: string,
  user: User | null | undefined,
  isAvailable: (slug: string) => Promise<boolean>,
): Promise<string> {
  // For a title without Latin letters, `urlFriendly` may return an empty string.
  let slug = urlFriendly(title) || 'list';
  if (await isAvailable(slug)) return slug;
  if (user) {
    slug = urlFriendly(`${user.username || `${user.firstName ?? ''}${user.lastName ?? ''}`}-${slug}`);
    if (await isAvailable(slug)) return slug;
  }
  return slug + Array.from({ length: 4 }, () => randomIntFromInterval(0, 3)).join('');
}
