import { pageStorage } from 'app/core/device/page-storage';
import { Amplify } from 'aws-amplify';
import { cognitoUserPoolsTokenProvider } from 'aws-amplify/auth/cognito';
import { Hub, defaultStorage, parseAmplifyConfig } from 'aws-amplify/utils';
import { backendRecord } from 'environments/backend-record';
import { environment } from 'environments/environment';
import { hasSession, sessionChange$ } from './session';

// The client of the sign-in service, ready for use. What the app calls of it is handed on by name, so that
// nothing else of it is downloaded.
export {
  confirmResetPassword,
  confirmSignIn,
  confirmSignUp,
  decodeJWT,
  fetchAuthSession,
  resendSignUpCode,
  resetPassword,
  signIn,
  signOut,
  signUp,
} from 'aws-amplify/auth';
export { generateCodeVerifier, generateState } from 'aws-amplify/auth/cognito';

// Without the pool of guests the client asks for tokens only, so that users don't depend on the service for guests.
// Without the hosted page, the client leaves the way back from there to the app.
const forUsers = { ...backendRecord, aws_cognito_identity_pool_id: undefined, oauth: undefined };
const config = parseAmplifyConfig(forUsers);
const { localBackend } = environment;
if (localBackend && config.Auth) {
  Object.assign(config.Auth.Cognito, { userPoolEndpoint: `${localBackend}/idp` });
}
Amplify.configure(config);

// The library's own storage fails where the browser refuses to keep anything. It tells what other windows do, though.
cognitoUserPoolsTokenProvider.setKeyValueStorage({
  getItem: async (key) => pageStorage.getItem(key),
  setItem: async (key, value) => pageStorage.setItem(key, value),
  removeItem: async (key) => pageStorage.removeItem(key),
  clear: () => defaultStorage.clear(),
  addListener: (listener) => defaultStorage.addListener(listener),
});

/** Where the client keeps its tokens. */
export const { tokenOrchestrator } = cognitoUserPoolsTokenProvider;

Hub.listen(
  'auth',
  ({ payload: { event } }) => {
    if (event === 'signedIn' || event === 'signedOut') sessionChange$.next();
    // Without a connection the session stays; if it has ended, it is gone a moment later.
    if (event === 'tokenRefresh_failure') setTimeout(() => hasSession() || sessionChange$.next());
  },
  // What happens in one tab of a browser holds for the others.
  { enableCrossTabEvents: true },
);
