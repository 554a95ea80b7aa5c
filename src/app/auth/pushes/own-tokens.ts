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
 * The maximum number of former push tokens that are saved. Each user's record lists only a few tokens, but several
 * users may share this phone.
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
 * Saves the phone's new push token in place of the previous one. The previous token isn't saved as a former one: if
 * this iPhone was set up from another iPhone's backup, it belongs to the other iPhone.
 */
export async function saveToken(present: string): Promise<void> {
  const { givenUp } = await read();
  await preferences.setJson(ownTokensKey, { present, givenUp: givenUp.filter((token) => token !== present) });
}

/** Moves the phone's current push token to its former tokens. */
export async function dropToken(): Promise<void> {
  const { present, givenUp } = await read();
  if (present) await preferences.setJson(ownTokensKey, { givenUp: [present, ...givenUp].slice(0, mostGivenUp) });
}
