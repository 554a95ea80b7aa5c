import { preferences } from 'app/core/device/preferences';

/**
 * The storage key for this phone's current and former push tokens. They are kept after a sign-out, since they don't
 * identify a user.
 */
export const ownTokensKey = 'push-tokens';

interface OwnTokens {
  present?: string;
  givenUp: string[];
}

/**
 * The maximum number of former push tokens that are saved on the phone. It is higher than the number of tokens in a
 * user's record, since several users may share the phone.
 */
const mostGivenUp = 10;

const read = async () => (await preferences.getJson<OwnTokens>(ownTokensKey, { givenUp: [''] })) ?? { givenUp: [] };

/**
 * The phone's former push tokens. They receive no pushes any more, but the records of the phone's users may still
 * contain them.
 */
export const givenUpTokens = async (): Promise<string[]> => (await read()).givenUp;

/** The phone's current push token, which an earlier run of the app may have saved. */
export const presentToken = async (): Promise<string | undefined> => (await read()).present;

/**
 * Replaces the phone's saved push token with the new one. The old token isn't added to the former tokens: if this
 * iPhone was set up from another iPhone's backup, the old token is the other iPhone's.
 */
export async function saveToken(present: string): Promise<void> {
  const { givenUp } = await read();
  // An iPhone may get one of its former tokens again: remove it from the former tokens.
  await preferences.setJson(ownTokensKey, { present, givenUp: givenUp.filter((token) => token !== present) });
}

/** Moves the phone's current push token to its former tokens. */
export async function dropToken(): Promise<void> {
  const { present, givenUp } = await read();
  if (present) await preferences.setJson(ownTokensKey, { givenUp: [present, ...givenUp].slice(0, mostGivenUp) });
}
