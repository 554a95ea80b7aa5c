import { isAndroid } from 'app/core/device/platform';
import { preferences } from 'app/core/device/preferences';

/** The tokens under which this phone gets its pushes, and got them before. They name nobody, and outlive a sign-out. */
export const ownTokensKey = 'push-tokens';

interface OwnTokens {
  present?: string;
  givenUp: string[];
}

/** Users have few phones in their records, but several may use this one. */
const mostGivenUp = 10;

const read = async () => (await preferences.getJson<OwnTokens>(ownTokensKey)) ?? { givenUp: [] };

/** Nothing comes to these any more, though they may still stand in the records of the phone's users. */
export const givenUpTokens = async (): Promise<string[]> => (await read()).givenUp;

/** Keeps the phone's new token; without one, it has given up the last. */
export async function keepToken(token?: string): Promise<void> {
  const { present, givenUp } = await read();
  // An iPhone that was set up from another one's copy finds that one's token here, which is still in use.
  const isOver = present && present !== token && (!token || isAndroid);
  const all = isOver ? [present, ...givenUp.filter((other) => other !== present)].slice(0, mostGivenUp) : givenUp;
  await preferences.setJson(ownTokensKey, { present: token, givenUp: all });
}
