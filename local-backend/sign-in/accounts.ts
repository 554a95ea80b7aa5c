import { randomBytes, randomUUID, scryptSync } from 'node:crypto';
import type { RecordStore, StoredRecord } from '../record-store.ts';
import { sameText, type Tokens } from './tokens.ts';

export interface NewAccount {
  id?: string;
  username: string;
  password: string;
  confirmed: boolean;
  /** Users can also sign in with their `email` or `phone_number`. */
  attributes: Record<string, string>;
}

export type Account = StoredRecord & Omit<NewAccount, 'id' | 'password'> & { passwordHash: string };

/**
 * The accounts with which users sign in. A user's profile is a separate `User` record with the same `id`. New users
 * have no profile yet.
 */
export class Accounts {
  private readonly store: RecordStore;
  private readonly tokens: Tokens;

  constructor(store: RecordStore, tokens: Tokens) {
    this.store = store;
    this.tokens = tokens;
  }

  /** Finds an account by its user name, e-mail address or phone number. Upper and lower case must match. */
  find(name: string): Account | undefined {
    const accounts = this.store.all('Account') as Account[];
    return accounts.find(({ username, attributes }) =>
      [username, attributes.email, attributes.phone_number].includes(name),
    );
  }

  byId(id: unknown): Account | undefined {
    return this.store.get('Account', id) as Account | undefined;
  }

  create({ id = randomUUID(), password, ...account }: NewAccount): Account {
    return this.store.put('Account', { id, ...account, passwordHash: hash(password) });
  }

  update(account: Account, changes: { confirmed?: boolean; password?: string }): void {
    const { password, ...rest } = changes;
    this.store.put('Account', { ...account, ...rest, ...(password && { passwordHash: hash(password) }) });
  }

  hasPassword(account: Account, password: string): boolean {
    return sameText(account.passwordHash, hash(password, account.passwordHash.split(':')[0]));
  }

  delete(account: Account): void {
    this.signOutEverywhere(account);
    this.store.remove('Account', account.id);
  }

  startSession(account: Account): string {
    return this.store.put('Session', { id: randomUUID(), accountId: account.id }).id;
  }

  endSession(session: unknown): void {
    this.store.remove('Session', String(session));
  }

  signOutEverywhere(account: Account): void {
    for (const session of this.store.all('Session')) {
      if (session.accountId === account.id) this.endSession(session.id);
    }
  }

  /** Returns the account that a token belongs to, or undefined if the token is invalid or its session has ended. */
  byToken(token: unknown, use: 'access' | 'id' | 'refresh'): Account | undefined {
    const claims = this.tokens.read(token, use);
    return claims && this.store.get('Session', claims.origin_jti) ? this.byId(claims.sub) : undefined;
  }
}

function hash(password: string, salt = randomBytes(12).toString('hex')): string {
  return `${salt}:${scryptSync(password, salt, 32).toString('hex')}`;
}
