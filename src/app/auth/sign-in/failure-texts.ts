/** A failure that is no answer of the sign-in service, such as a lost connection. */
export const unanswered = 'unanswered';

/** The name that the sign-in service gives a failure. */
export function failureName(error: unknown): string {
  const { name = '' } = error as Partial<Error>;
  return name.endsWith('Exception') ? name : unanswered;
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
