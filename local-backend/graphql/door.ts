/*
 * Builds the handler that answers GraphQL calls. The schema, its plans and the field resolver are
 * made once, when the door is created, and shared by all calls. Each call is then admitted by a
 * user's token or by a signature, and its query is parsed, validated and executed with a context
 * of its own that carries the user.
 */
import { execute, GraphQLError, parse, validate, type ExecutionResult } from 'graphql';
import { json, type Call, type Door } from '../http.ts';
import type { RecordStore } from '../record-store.ts';
import type { Accounts } from '../sign-in/accounts.ts';
import { isSigned, wrongTime } from '../sign-in/signature.ts';
import type { Tokens } from '../sign-in/tokens.ts';
import { createResolver, type Context, type CustomOperation } from './resolver.ts';
import type { Rights } from './rights.ts';
import { expandSchema } from './schema.ts';

interface Request {
  query?: string;
  variables?: Record<string, unknown>;
}

/** The GraphQL API. Responses have status 200 even if the request failed: errors are in the response's `errors`. */
export function graphqlDoor(
  source: string,
  operations: Record<string, CustomOperation>,
  store: RecordStore,
  accounts: Accounts,
  tokens: Tokens,
  rights?: Record<string, Rights>,
): Door {
  const { schema, models, plans } = expandSchema(source, rights);
  // Fails at creation if a query field has neither a plan nor a custom operation, so the gap does
  // not first show in a request. Mutations are not checked here.
  for (const field of Object.keys(schema.getQueryType()!.getFields())) {
    if (!plans.has(`Query.${field}`) && !(field in operations)) throw new Error(`No subject answers "${field}"`);
  }
  const fieldResolver = createResolver(models, plans, operations);

  return async (call) => {
    try {
      const user = accounts.byToken(call.headers.authorization, 'access');
      // The signature matters only without a user: a valid access token is enough by itself.
      const message = user ? undefined : refusalOf(call);
      if (message) return json({ data: null, errors: [{ message, errorType: 'UnauthorizedException' }] });
      return json(await run(call, { store, accounts, user, address: `http://${call.headers.host}` }));
    } catch (error) {
      // A syntax error in the query arrives here, because `parse` throws it. A body that is not
      // JSON throws a SyntaxError instead, which goes on to the caller.
      if (error instanceof GraphQLError) return json({ data: null, errors: [error] });
      throw error;
    }
  };

  /** Checks a request without a user's token. Returns undefined for a valid guest request, else the error message. */
  function refusalOf(call: Call): string | undefined {
    return isSigned(call, tokens) ? wrongTime(call) : 'You are not authorized to make this call.';
  }

  async function run(call: Call, contextValue: Context): Promise<ExecutionResult> {
    const { query = '', variables } = JSON.parse(call.body.toString()) as Request;
    const document = parse(query);
    const errors = validate(schema, document);
    // Stops before any resolver runs, so an invalid request changes no records.
    if (errors.length) return { errors };
    return execute({ schema, document, variableValues: variables, contextValue, fieldResolver });
  }
}
