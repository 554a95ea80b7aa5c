/**
 * The name of the failure if the sign-in service doesn't respond, or if only a gateway in front of the service
 * responds.
 */
export const unanswered = 'unanswered';

/**
 * The name of a failure. Errors from the sign-in service have names that end with "Exception", and the app's own
 * errors are named "Error". All others count as `unanswered`.
 */
export function failureName(error: unknown): string {
  const { name = '' } = error as Partial<Error>;
  return /^Error$|Exception$/.test(name) ? name : unanswered;
}

/** The translation keys of the error messages, by the name of the failure. */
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
