/*
 * Turns an account into the set of signed tokens that a client holds while signed in. Starting a
 * session stores a record, and the id of that record travels in the tokens as `origin_jti`.
 * `Accounts.byToken` looks the record up again, so removing it makes the session's tokens useless
 * before they expire. A refresh reuses the same id and therefore stays within the same session.
 */
import type { Account, Accounts } from './accounts.ts';
import type { Claims, Tokens } from './tokens.ts';

const issuer = 'https://cognito-idp.eu-west-1.amazonaws.com/eu-west-1_LocalPool';
/**
 * In seconds, like the lifetimes passed to `issue` and the `ExpiresIn` of the reply.
 */
const hour = 3600;

export interface SessionTokens {
  AccessToken: string;
  IdToken: string;
  ExpiresIn: number;
  TokenType: string;
}

/** Issues the tokens of a session: short-lived ones, and a refresh token to renew them. */
export class Sessions {
  private readonly accounts: Accounts;
  private readonly tokens: Tokens;

  constructor(accounts: Accounts, tokens: Tokens) {
    this.accounts = accounts;
    this.tokens = tokens;
  }

  start(account: Account, clientId?: string): SessionTokens & { RefreshToken: string } {
    const session = { iss: issuer, sub: account.id, origin_jti: this.accounts.startSession(account) };
    // Lasts 30 days, or 2,592,000 seconds. It carries no user name or attributes, because a
    // refresh reads the account afresh.
    const RefreshToken = this.tokens.issue({ ...session, token_use: 'refresh' }, 30 * 24 * hour);
    return { ...this.shortTokens(account, session, clientId), RefreshToken };
  }

  /** Returns new short-lived tokens, or undefined if the session has ended. */
  refresh(refreshToken: unknown, clientId?: string): SessionTokens | undefined {
    const account = this.accounts.byToken(refreshToken, 'refresh');
    // `byToken` returns just the account, so the token is read a second time for its session id.
    // No new refresh token is issued: the client keeps the one it has.
    const origin_jti = this.tokens.read(refreshToken, 'refresh')?.origin_jti;
    return account && this.shortTokens(account, { iss: issuer, sub: account.id, origin_jti }, clientId);
  }

  private shortTokens({ username, attributes }: Account, session: Claims, clientId?: string): SessionTokens {
    const access = { ...session, token_use: 'access', client_id: clientId, username };
    // The attributes come first so that the claims after them win. An attribute called `sub` or
    // `token_use` can't replace the real claim. The client is named in `aud` here, but in
    // `client_id` in the access token.
    const id = { ...attributes, ...session, token_use: 'id', aud: clientId, 'cognito:username': username };
    return {
      AccessToken: this.tokens.issue(access, hour),
      IdToken: this.tokens.issue(id, hour),
      ExpiresIn: hour,
      TokenType: 'Bearer',
    };
  }
}
