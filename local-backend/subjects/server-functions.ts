import { GraphQLError } from 'graphql';
import { signedIn, unauthorized } from '../graphql/access.ts';
import type { Account } from '../sign-in/accounts.ts';

const environments = {
  lowerCase: ['dev', 'prod'],
  upperCase: ['DEV', 'PROD'],
};

/** The answer of most custom operations: one JSON text. */
export function reply(statusCode: number, body?: unknown): string {
  return JSON.stringify({ statusCode, body });
}

/** The input of the operations that take it as one JSON text. */
export function readInput<T>(text: string, letters: keyof typeof environments): T {
  const input = JSON.parse(text) as T & { env?: unknown };
  checkEnvironment(input.env, letters);
  return input;
}

/** Each operation names the environment in letters of its own; the hosted service finds nothing under other ones. */
export function checkEnvironment(env: unknown, letters: keyof typeof environments): void {
  if (!environments[letters].includes(String(env))) throw new GraphQLError(`Unknown environment "${env}"`);
}

/** The signed-in user. An argument that names somebody else as the one who acts is refused. */
export function actingUser(user: Account | undefined, named: { id?: unknown; username?: unknown }): Account {
  const account = signedIn(user);
  const { id = account.id, username = account.username } = named;
  if (id !== account.id || username !== account.username) throw unauthorized('what belongs to somebody else');
  return account;
}
