import { GraphQLError } from 'graphql';
import { signedIn, unauthorized } from '../graphql/access.ts';
import type { Account } from '../sign-in/accounts.ts';

const environments = {
  lowerCase: ['dev', 'prod'],
  upperCase: ['DEV', 'PROD'],
};

/** Creates a response in the format of most custom operations: JSON text with `statusCode` and `body`. */
export function reply(statusCode: number, body?: unknown): string {
  return JSON.stringify({ statusCode, body });
}

/** Parses the input of an operation that receives it as JSON text. Throws if `env` isn't an environment's name. */
export function readInput<T>(text: string, letters: keyof typeof environments): T {
  const input = JSON.parse(text) as T & { env?: unknown };
  checkEnvironment(input.env, letters);
  return input;
}

/**
 * Throws if `env` isn't an environment's name. As in the hosted service, some operations expect "dev" and others "DEV".
 */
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
