import { createHash, randomBytes, randomUUID } from 'node:crypto';
import { json, notFound, type Call, type Door, type Reply } from '../http.ts';
import type { Account, Accounts } from './accounts.ts';
import { providerPage } from './provider-page.ts';
import { peopleAt, type Person } from './provider-people.ts';
import { Sessions } from './sessions.ts';
import type { Tokens } from './tokens.ts';
import { isClient } from './user-pool.ts';

const timeForCode = 5 * 60;

/** The app's addresses to which a provider's sign-in page may redirect: in a browser on this machine, or on a phone. */
const welcomePages = /^(http:\/\/localhost(:\d+)?|capacitor:\/\/localhost)\/welcome\/$/;

/**
 * Signs users in with their account at another provider, such as Google. `/oauth2/authorize` simulates the provider's
 * sign-in page and returns to the app with a code. `/oauth2/token` exchanges the code for the tokens of a session.
 */
export function hostedPage(accounts: Accounts, tokens: Tokens): Door {
  const sessions = new Sessions(accounts, tokens);

  return (call) => {
    if (call.path === '/oauth2/authorize') return authorize(call);
    if (call.path === '/oauth2/token' && call.method === 'POST') return exchange(call);
    return notFound;
  };

  function authorize({ query }: Call): Reply {
    const provider = query.get('identity_provider');
    const people = peopleAt(provider);
    const returnAddress = query.get('redirect_uri') ?? '';
    // Never redirect to an address outside the app, not even with an error.
    if (!isClient(query.get('client_id')) || !welcomePages.test(returnAddress) || !provider || !people) {
      return { status: 400, body: 'This address is not complete.' };
    }
    const leadBack = (answer: Record<string, string>): Reply => {
      const location = `${returnAddress}?${new URLSearchParams({ ...answer, state: query.get('state') ?? '' })}`;
      return { status: 302, headers: { location } };
    };
    if (query.get('response_type') !== 'code' || query.get('code_challenge_method') !== 'S256') {
      return leadBack({ error: 'invalid_request' });
    }
    const choice = query.get('choice');
    if (choice === 'cancel') return leadBack({ error: 'access_denied' });
    const person = people.find(({ id }) => id === choice);
    if (!person) return providerPage(provider, people, query);
    const code = tokens.issue(
      {
        token_use: 'code',
        sub: accountOf(provider, person).id,
        client_id: query.get('client_id'),
        redirect_uri: returnAddress,
        code_challenge: query.get('code_challenge'),
      },
      timeForCode,
    );
    return leadBack({ code });
  }

  function exchange({ body }: Call): Reply {
    const form = new URLSearchParams(body.toString());
    const claims = tokens.take(form.get('code'), 'code');
    const account = accounts.byId(claims?.sub);
    const challenge = createHash('sha256')
      .update(form.get('code_verifier') ?? '')
      .digest('base64url');
    const isRight =
      form.get('grant_type') === 'authorization_code' &&
      form.get('client_id') === claims?.client_id &&
      form.get('redirect_uri') === claims?.redirect_uri &&
      challenge === claims?.code_challenge;
    if (!account || !isRight) return json({ error: 'invalid_grant' }, 400);
    const session = sessions.start(account, form.get('client_id')!);
    return json({
      access_token: session.AccessToken,
      id_token: session.IdToken,
      refresh_token: session.RefreshToken,
      expires_in: session.ExpiresIn,
      token_type: session.TokenType,
    });
  }

  function accountOf(provider: string, { id, firstName, lastName, email }: Person): Account {
    const username = `${provider}_${id}`;
    return (
      accounts.find(username) ??
      accounts.create({
        username,
        password: randomUUID(),
        confirmed: true,
        // The app expects the provider's access token in `zoneinfo`, since accounts have no field of their own for it.
        attributes: { given_name: firstName, family_name: lastName, email, zoneinfo: randomBytes(24).toString('hex') },
      })
    );
  }
}
