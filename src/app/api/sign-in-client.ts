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

// Leaves out two settings. Without the identity pool, the client only gets tokens, so signed-in users don't depend on
// the service that provides credentials to guests. Without `oauth`, the app itself handles the return from the hosted
// sign-in page.
const forUsers = { ...backendRecord, aws_cognito_identity_pool_id: undefined, oauth: undefined };
const config = parseAmplifyConfig(forUsers);
const { localBackend } = environment;
if (localBackend && config.Auth) {
  Object.assign(config.Auth.Cognito, { userPoolEndpoint: `${localBackend}/idp` });
}
Amplify.configure(config);

// Store the tokens in `pageStorage`, since the library's own storage throws if the browser blocks storage. The
// library's listener is still used, since it reports changes in other windows.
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
    // Refreshing the tokens also fails offline, but then the session stays. If the session has ended, the client
    // deletes it a moment later: check again then.
    if (event === 'tokenRefresh_failure') setTimeout(() => hasSession() || sessionChange$.next());
  },
  // Signing in or out in one browser tab applies to all tabs.
  { enableCrossTabEvents: true },
);
