/*
 * Finds the person behind an access token and returns their profile. The token leads to an
 * account, and the account's user name to a provider and an id, with which the person is looked
 * up. If any of these steps finds nothing, the answer is the same 401.
 */
import { json, type Door } from '../http.ts';
import type { RecordStore } from '../record-store.ts';
import type { Account } from '../sign-in/accounts.ts';
import { peopleAt, portraitOf } from '../sign-in/provider-people.ts';

/** Simulates the profile APIs of the sign-in providers. The access token identifies the user. */
export function openDoor(store: RecordStore): Door {
  return ({ path, query, headers }) => {
    const token = query.get('access_token') ?? headers.authorization?.replace('Bearer ', '');
    const accounts = store.all('Account') as Account[];
    // The first condition matters for requests without a token: `undefined` would otherwise match
    // an account that has no `zoneinfo`.
    const account = accounts.find(({ attributes }) => attributes.zoneinfo && attributes.zoneinfo === token);
    // The user name consists of the provider and the id, joined by an underscore. Without an
    // account both are undefined.
    const [provider, id] = account?.username.split('_') ?? [];
    const person = peopleAt(provider)?.find((known) => known.id === id);
    if (!person) return json({ error: { message: 'Invalid access token' } }, 401);

    const { firstName, lastName, birthday } = person;
    const url = `http://${headers.host}/public/people/400/${encodeURIComponent(portraitOf(person))}`;
    // The path alone decides the format, whichever provider the account belongs to.
    return path === '/profiles/facebook'
      ? json({ id, first_name: firstName, last_name: lastName, birthday, picture: { data: { url } } })
      : json({ names: [{ givenName: firstName, familyName: lastName }], photos: [{ url }] });
  };
}
