/** The sign-in service has given no answer, or a gateway before it has. */
export const unanswered = 'unanswered';

/** The name of a failure. What the service and the app give out themselves are exceptions and errors. */
export function failureName(error: unknown): string {
  const { name = '' } = error as Partial<Error>;
  return /^Error$|Exception$/.test(name) ? name : unanswered;
}

/** What the user reads about a failure. */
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
