import { GraphQLError } from 'graphql';
import { signedIn, unauthorized } from '../graphql/access.ts';
import type { Account } from '../sign-in/accounts.ts';

const environments = {
  lowerCase: ['dev', 'prod'],
  upperCase: ['DEV', 'PROD'],
};

/** Returns the response of most custom operations, as JSON text. */
export function reply(statusCode: number, body?: unknown): string {
  return JSON.stringify({ statusCode, body });
}

/** Reads the input of the operations that take it as one JSON text. Throws if the environment's name is wrong. */
export function readInput<T>(text: string, letters: keyof typeof environments): T {
  const input = JSON.parse(text) as T & { env?: unknown };
  checkEnvironment(input.env, letters);
  return input;
}

/** Each operation expects the environment's name in either lower or upper case, as in the hosted service. */
export function checkEnvironment(env: unknown, letters: keyof typeof environments): void {
  if (!environments[letters].includes(String(env))) throw new GraphQLError(`Unknown environment "${env}"`);
}

/** Returns the signed-in user. Throws if the request names another user. */
export function actingUser(user: Account | undefined, named: { id?: unknown; username?: unknown }): Account {
  const account = signedIn(user);
  const { id = account.id, username = account.username } = named;
  if (id !== account.id || username !== account.username) throw unauthorized('what belongs to somebody else');
  return account;
}
