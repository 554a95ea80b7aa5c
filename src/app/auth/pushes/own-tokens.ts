import { preferences } from 'app/core/device/preferences';

/** The tokens under which this phone gets its pushes, and got them before. They name nobody, and outlive a sign-out. */
export const ownTokensKey = 'push-tokens';

interface OwnTokens {
  present?: string;
  givenUp: string[];
}

/** Users have few phones in their records, but several may use this one. */
const mostGivenUp = 10;

const read = async () => (await preferences.getJson<OwnTokens>(ownTokensKey, { givenUp: [''] })) ?? { givenUp: [] };

/** Nothing comes to these any more, though they may still stand in the records of the phone's users. */
export const givenUpTokens = async (): Promise<string[]> => (await read()).givenUp;

/** The last token that the phone got, also before this start. */
export const presentToken = async (): Promise<string | undefined> => (await read()).present;

/**
 * A token that stands here as the last one isn't over for that: an iPhone may have been set up from another one's copy.
 * An iPhone may also get one again that it had given up.
 */
export async function saveToken(present: string): Promise<void> {
  const { givenUp } = await read();
  await preferences.setJson(ownTokensKey, { present, givenUp: givenUp.filter((token) => token !== present) });
}

/** The phone has given up its last token. */
export async function dropToken(): Promise<void> {
  const { present, givenUp } = await read();
  if (present) await preferences.setJson(ownTokensKey, { givenUp: [present, ...givenUp].slice(0, mostGivenUp) });
}
