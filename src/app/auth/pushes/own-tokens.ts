import { preferences } from 'app/core/device/preferences';

/**
 * The preference with this phone's current and former push tokens. They don't identify a user, and stay after a
 * sign-out.
 */
export const ownTokensKey = 'push-tokens';

interface OwnTokens {
  present?: string;
  givenUp: string[];
}

/** How many former tokens are saved. A user's record lists few phones, but several users may share this one. */
const mostGivenUp = 10;

const read = async () => (await preferences.getJson<OwnTokens>(ownTokensKey, { givenUp: [''] })) ?? { givenUp: [] };

/** The phone's former tokens. They get no pushes any more, but may still be in the records of the phone's users. */
export const givenUpTokens = async (): Promise<string[]> => (await read()).givenUp;

/** The phone's current token, also from an earlier run of the app. */
export const presentToken = async (): Promise<string | undefined> => (await read()).present;

/**
 * Saves the phone's new token. The one saved before doesn't count as given up: on an iPhone that was set up from
 * another one's backup, it belongs to the other one. An iPhone may also get a former token again.
 */
export async function saveToken(present: string): Promise<void> {
  const { givenUp } = await read();
  await preferences.setJson(ownTokensKey, { present, givenUp: givenUp.filter((token) => token !== present) });
}

/** Marks the phone's current token as given up. */
export async function dropToken(): Promise<void> {
  const { present, givenUp } = await read();
  if (present) await preferences.setJson(ownTokensKey, { givenUp: [present, ...givenUp].slice(0, mostGivenUp) });
}
