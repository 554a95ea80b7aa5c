import { pageStorage } from 'app/core/device/page-storage';
import { Amplify } from 'aws-amplify';
import { cognitoUserPoolsTokenProvider } from 'aws-amplify/auth/cognito';
import { Hub, defaultStorage, parseAmplifyConfig } from 'aws-amplify/utils';
import { backendRecord } from 'environments/backend-record';
import { environment } from 'environments/environment';
import { hasSession, sessionChange$ } from './session';

// The configured client of the sign-in service. Only the functions that the app calls are exported, so that the rest
// of the library isn't downloaded.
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

// Leave out the identity pool: it provides credentials to guests, and a user's session shouldn't depend on it.
// Leave out `oauth`: when the user returns from the hosted sign-in page, the app itself completes the sign-in.
const forUsers = { ...backendRecord, aws_cognito_identity_pool_id: undefined, oauth: undefined };
const config = parseAmplifyConfig(forUsers);
const { localBackend } = environment;
if (localBackend && config.Auth) {
  Object.assign(config.Auth.Cognito, { userPoolEndpoint: `${localBackend}/idp` });
}
Amplify.configure(config);

// Store the tokens in `pageStorage`, since the sign-in library's own storage throws if the browser blocks storage.
// `addListener` stays the library's own function: it reports when another window changes the tokens.
cognitoUserPoolsTokenProvider.setKeyValueStorage({
  getItem: async (key) => pageStorage.getItem(key),
  setItem: async (key, value) => pageStorage.setItem(key, value),
  removeItem: async (key) => pageStorage.removeItem(key),
  clear: () => defaultStorage.clear(),
  addListener: (listener) => defaultStorage.addListener(listener),
});

/** Reads, saves and clears the client's tokens. */
export const { tokenOrchestrator } = cognitoUserPoolsTokenProvider;

Hub.listen(
  'auth',
  ({ payload: { event } }) => {
    if (event === 'signedIn' || event === 'signedOut') sessionChange$.next();
    // The tokens couldn't be renewed: the phone is offline, or the session has ended. If it has ended, the client
    // deletes it right after this event. So wait a moment, then check whether there is still a session.
    if (event === 'tokenRefresh_failure') setTimeout(() => hasSession() || sessionChange$.next());
  },
  // Signing in or out in one browser tab applies to all tabs.
  { enableCrossTabEvents: true },
);
