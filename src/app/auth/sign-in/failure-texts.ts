/** The failure if the sign-in service doesn't respond. A response from a gateway in front of it doesn't count. */
export const unanswered = 'unanswered';

/**
 * The name of a failure. The service names its failures "...Exception", the app throws an `Error`; all others count
 * as `unanswered`.
 */
export function failureName(error: unknown): string {
  const { name = '' } = error as Partial<Error>;
  return /^Error$|Exception$/.test(name) ? name : unanswered;
}

/** The translation keys of the messages for failures. */
export const failureTexts: Record<string, string | undefined> = {
  [unanswered]: 'TOAST.ERRORS.serviceDown',
  UserNotConfirmedException: 'AUTH.unconfirmedAccount',
  PasswordResetRequiredException: 'LOGIN.ERROR.PasswordResetRequiredException',
  NotAuthorizedException: 'AUTH.incorrectPassword',
  UserNotFoundException: 'AUTH.noAccount',
  UsernameExistsException: 'AUTH.usernameExists',
  LimitExceededException: 'AUTH.LimitExceededException',
  CodeMismatchException: 'LOGIN.ERROR.CodeMismatchException',
};
