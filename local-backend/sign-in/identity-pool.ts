import { randomBytes, randomUUID } from 'node:crypto';
import { json, type Door } from '../http.ts';
import type { Accounts } from './accounts.ts';
import type { Tokens } from './tokens.ts';
import { Refusal, refused, targetOf } from './user-pool.ts';

const hour = 3600;

interface Input {
  IdentityId?: string;
  /** For a signed-in user, maps the name of the user pool to the ID token that it issued. */
  Logins?: Record<string, string>;
}

/** Issues the credentials with which guests and signed-in users sign their requests. */
export function identityPool(accounts: Accounts, tokens: Tokens): Door {
  return (call) => {
    const { IdentityId, Logins = {} } = JSON.parse(call.body.toString()) as Input;
    const logins = Object.values(Logins).map((token) => accounts.byToken(token, 'id'));
    if (!logins.every(Boolean)) {
      return refused(new Refusal('NotAuthorizedException', 'Invalid login token.'));
    }
    switch (targetOf(call)) {
      case 'GetId':
        return json({ IdentityId: `eu-west-1:${randomUUID()}` });
      case 'GetCredentialsForIdentity': {
        const AccessKeyId = `ASIA${randomBytes(8).toString('hex').toUpperCase()}`;
        return json({
          IdentityId,
          Credentials: {
            AccessKeyId,
            SecretKey: secretKey(tokens, AccessKeyId),
            SessionToken: tokens.issue({ token_use: 'guest', accessKeyId: AccessKeyId, sub: logins[0]?.id }, hour),
            Expiration: Math.floor(Date.now() / 1000) + hour,
          },
        });
      }
      default:
        return refused(new Refusal('UnknownOperationException', `No operation ${targetOf(call)}`));
    }
  };
}

/** Computes the secret from the access key, so that signatures can be checked without storing any secrets. */
export function secretKey(tokens: Tokens, accessKeyId: string): string {
  return tokens.sign(`secret of ${accessKeyId}`);
}
