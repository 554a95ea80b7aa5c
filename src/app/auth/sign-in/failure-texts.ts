/** What the user reads about a failure, by the name that the sign-in service gives it. */
export const failureTexts: Record<string, string | undefined> = {
  UserNotConfirmedException: 'AUTH.unconfirmedAccount',
  PasswordResetRequiredException: 'LOGIN.ERROR.PasswordResetRequiredException',
  NotAuthorizedException: 'AUTH.incorrectPassword',
  UserNotFoundException: 'AUTH.noAccount',
  UsernameExistsException: 'AUTH.usernameExists',
  LimitExceededException: 'AUTH.LimitExceededException',
  CodeMismatchException: 'LOGIN.ERROR.CodeMismatchException',
};
