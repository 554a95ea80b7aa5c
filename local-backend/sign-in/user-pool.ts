/*
 * Imitates the JSON interface of an Amazon Cognito user pool. The handler that `userPool` returns
 * picks an operation by the request's target header, parses the body and passes it on; an
 * operation returns the reply or throws a `Refusal`, which becomes a response with status 400.
 * Accounts live in `accounts`, while sign-ins end in `sessions`, reached by code, password or
 * refresh token. The progress of a code sign-in travels in a signed challenge token, so a client
 * must send back the latest `Session` it received.
 */
import { json, type Call, type Door } from '../http.ts';
import type { Account, Accounts } from './accounts.ts';
import { Sessions } from './sessions.ts';
import type { Tokens } from './tokens.ts';

/**
 * The code for every sign-in and confirmation. It is always the same, since the local backend sends no SMS or e-mails.
 */
export const oneTimeCode = '2468';

/**
 * Counts answers, not repetitions: the challenges carry attempt 1, 2 and 3, and a wrong answer to
 * the third ends the sign-in.
 */
const attemptsAtCode = 3;
/**
 * In seconds. Each further challenge is a new token, so the three minutes start again after a
 * wrong answer.
 */
const timeForCode = 3 * 60;

/** The fields that requests can have. Each operation uses only some of them. */
interface Input {
  AccessToken?: string;
  AuthFlow?: string;
  AuthParameters?: Record<string, string>;
  ChallengeResponses?: Record<string, string>;
  ClientId?: string;
  ConfirmationCode?: string;
  Password?: string;
  RefreshToken?: string;
  Session?: string;
  Token?: string;
  UserAttributes?: { Name: string; Value: string }[];
  Username?: string;
}

/**
 * An expected failure that the client is told about. `name` becomes the error type in the
 * response, so it has to be a name that the client knows.
 */
export class Refusal extends Error {
  constructor(name: string, message: string) {
    super(message);
    this.name = name;
  }
}

/** The sign-in service. The header `x-amz-target` names the operation of a request. */
export function userPool(accounts: Accounts, tokens: Tokens): Door {
  const sessions = new Sessions(accounts, tokens);

  const operations: Record<string, (input: Input) => object> = {
    SignUp({ Username, Password = '', UserAttributes = [] }) {
      if (!Username) throw new Refusal('InvalidParameterException', 'Username is missing.');
      // Turns the list of pairs into an object. If a name occurs twice, the last value wins.
      const attributes = Object.fromEntries(UserAttributes.map(({ Name, Value }) => [Name, Value]));
      const { email, phone_number } = attributes;
      // An e-mail address or phone number that belongs to another account blocks the sign-up too,
      // not just the user name. Attributes that are absent or empty are skipped.
      if ([Username, email, phone_number].some((name) => name && accounts.find(name))) {
        throw new Refusal('UsernameExistsException', 'User already exists');
      }
      // The user name must be an e-mail address or a phone number. Otherwise, a user could sign up with the user name
      // of a business, and would then own the records of that business.
      if (!/^(\+\d+|[^@\s]+@[^@\s]+)$/.test(Username)) {
        const message = 'PreSignUp failed with error Sign up with an e-mail address or a phone number.';
        throw new Refusal('UserLambdaValidationException', message);
      }
      // A missing password has become an empty string by now, so it is refused as too short. All
      // checks come before `create`, so that a refused sign-up leaves no account behind.
      checkPassword(Password);
      // E-mail addresses are confirmed once, after the sign-up; phone numbers by the code of each sign-in.
      const confirmed = !email;
      // `confirmed` is the boolean from above here; it hides the function of the same name within
      // this operation.
      const account = accounts.create({ username: Username, password: Password, confirmed, attributes });
      return {
        UserConfirmed: confirmed,
        UserSub: account.id,
        ...(!confirmed && { CodeDeliveryDetails: codeDelivery(account) }),
      };
    },

    ConfirmSignUp({ Username, ConfirmationCode }) {
      const account = existing(Username);
      if (account.confirmed) {
        throw new Refusal('NotAuthorizedException', 'User cannot be confirmed. Current status is CONFIRMED');
      }
      // The account's state is checked first, so a confirmed user gets the status error even with
      // a wrong code.
      checkCode(ConfirmationCode);
      accounts.update(account, { confirmed: true });
      return {};
    },

    ResendConfirmationCode({ Username }) {
      const account = existing(Username);
      if (account.confirmed) throw new Refusal('InvalidParameterException', 'User is already confirmed.');
      return { CodeDeliveryDetails: codeDelivery(account) };
    },

    ForgotPassword({ Username }) {
      const account = existing(Username);
      if (!account.confirmed) {
        const message = 'Cannot reset password for the user as there is no registered/verified email or phone_number';
        throw new Refusal('InvalidParameterException', message);
      }
      return { CodeDeliveryDetails: codeDelivery(account) };
    },

    ConfirmForgotPassword({ Username, ConfirmationCode, Password = '' }) {
      const account = existing(Username);
      checkCode(ConfirmationCode);
      // Both checks must pass before the update; a right code with a short password changes
      // nothing.
      checkPassword(Password);
      accounts.update(account, { password: Password });
      return {};
    },

    InitiateAuth({ AuthFlow, AuthParameters = {}, ClientId }) {
      switch (AuthFlow) {
        case 'CUSTOM_AUTH':
          // An account that still awaits its e-mail confirmation is refused before a challenge is
          // issued.
          return askForCode(confirmed(existing(AuthParameters.USERNAME)), 1);
        case 'USER_PASSWORD_AUTH': {
          const account = existing(AuthParameters.USERNAME);
          // The password is checked before the confirmation, so a wrong password gives the same
          // error whether or not the account is confirmed.
          if (!accounts.hasPassword(account, String(AuthParameters.PASSWORD))) throw wrongCredentials();
          return signIn(confirmed(account), ClientId);
        }
        case 'REFRESH_TOKEN_AUTH':
          return refresh(AuthParameters.REFRESH_TOKEN, ClientId);
        default:
          throw new Refusal('InvalidParameterException', `${AuthFlow} is not enabled for the client.`);
      }
    },

    RespondToAuthChallenge({ ChallengeResponses = {}, Session, ClientId }) {
      // `take` uses up the token, so each challenge can be answered once. After a wrong answer,
      // the client has to continue with the `Session` of the new challenge.
      const challenge = tokens.take(Session, 'challenge');
      const account = challenge && accounts.byId(challenge.sub);
      if (!account) throw new Refusal('NotAuthorizedException', 'Invalid session for the user.');
      if (ChallengeResponses.ANSWER === oneTimeCode) return signIn(account, ClientId);
      // With attempts 1 and 2, a wrong answer leads to challenge 2 and 3. With attempt 3, it is
      // refused, and the client must start again with `InitiateAuth`.
      if (challenge.attempt === attemptsAtCode) throw wrongCredentials();
      return askForCode(account, Number(challenge.attempt) + 1);
    },

    GetTokensFromRefreshToken({ RefreshToken, ClientId }) {
      return refresh(RefreshToken, ClientId);
    },

    GetUser({ AccessToken }) {
      const account = signedIn(AccessToken);
      // The id isn't stored among the attributes, but clients expect it there as `sub`.
      const attributes = Object.entries({ sub: account.id, ...account.attributes });
      return {
        Username: account.username,
        UserAttributes: attributes.map(([Name, Value]) => ({ Name, Value })),
      };
    },

    RevokeToken({ Token }) {
      // The refresh token names its session in `origin_jti`. For an invalid or expired token,
      // `read` gives undefined, and so does this expression.
      accounts.endSession(tokens.read(Token, 'refresh')?.origin_jti);
      return {};
    },

    GlobalSignOut({ AccessToken }) {
      accounts.signOutEverywhere(signedIn(AccessToken));
      return {};
    },

    DeleteUser({ AccessToken }) {
      accounts.delete(signedIn(AccessToken));
      return {};
    },
  };

  // The helper functions below this return are still available to the operations, because function
  // declarations are hoisted.
  return (call) => {
    const operation = operations[targetOf(call)];
    try {
      if (!operation) throw new Refusal('UnknownOperationException', `No operation ${targetOf(call)}`);
      const input = JSON.parse(call.body.toString()) as Input;
      // Operations that are called without a client id, such as those with just an access token,
      // skip this check.
      if (input.ClientId !== undefined && !isClient(input.ClientId)) {
        throw new Refusal('ResourceNotFoundException', `User pool client ${input.ClientId} does not exist.`);
      }
      return json(operation(input));
    } catch (error) {
      // Other errors, including those from a body that isn't JSON, go on to the caller instead of
      // becoming a 400.
      if (error instanceof Refusal) return refused(error);
      throw error;
    }
  };

  function existing(name: unknown): Account {
    const account = accounts.find(String(name));
    if (!account) throw new Refusal('UserNotFoundException', 'User does not exist.');
    return account;
  }

  function signedIn(accessToken: unknown): Account {
    const account = accounts.byToken(accessToken, 'access');
    if (!account) throw new Refusal('NotAuthorizedException', 'Access Token has been revoked');
    return account;
  }

  // Puts the account's id and the attempt into the token itself, so nothing has to be remembered
  // between the challenge and its answer.
  function askForCode(account: Account, attempt: number): object {
    return {
      ChallengeName: 'CUSTOM_CHALLENGE',
      ChallengeParameters: { USERNAME: account.username },
      Session: tokens.issue({ token_use: 'challenge', sub: account.id, attempt }, timeForCode),
    };
  }

  function signIn(account: Account, clientId?: string): object {
    return { AuthenticationResult: sessions.start(account, clientId) };
  }

  function refresh(refreshToken: unknown, clientId?: string): object {
    const AuthenticationResult = sessions.refresh(refreshToken, clientId);
    if (!AuthenticationResult) throw new Refusal('NotAuthorizedException', 'Refresh Token has been revoked');
    return { AuthenticationResult };
  }
}

export function isClient(id: unknown): boolean {
  // Checks the form alone: 26 lowercase letters or digits. There is no list of clients to compare
  // with.
  return /^[a-z0-9]{26}$/.test(String(id));
}

/** Returns the operation of a request to the sign-in service or the identity pool. */
export function targetOf(call: Call): string {
  // Takes the part after the last dot, so `Service.SignUp` gives `SignUp`. A missing header gives
  // the text "undefined", which matches no operation.
  return String(call.headers['x-amz-target']).split('.').at(-1)!;
}

export function refused({ name, message }: Refusal): ReturnType<Door> {
  // AWS clients read the error's name from `__type`.
  return json({ __type: name, message }, 400);
}

/**
 * Returns the account, so that the check can wrap a lookup within an expression.
 */
function confirmed(account: Account): Account {
  if (!account.confirmed) throw new Refusal('UserNotConfirmedException', 'User is not confirmed.');
  return account;
}

function checkCode(code: unknown): void {
  if (code === oneTimeCode) return;
  throw new Refusal('CodeMismatchException', 'Invalid verification code provided, please try again.');
}

function checkPassword(password: string): void {
  if (password.length >= 8) return;
  throw new Refusal('InvalidPasswordException', 'Password did not conform with policy: Password not long enough');
}

function wrongCredentials(): Refusal {
  return new Refusal('NotAuthorizedException', 'Incorrect username or password.');
}

/**
 * The e-mail address takes precedence if the account has both.
 */
function codeDelivery({ attributes }: Account): object {
  return attributes.email
    ? { AttributeName: 'email', DeliveryMedium: 'EMAIL', Destination: attributes.email }
    : { AttributeName: 'phone_number', DeliveryMedium: 'SMS', Destination: attributes.phone_number };
}
