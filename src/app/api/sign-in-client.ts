import { Amplify } from 'aws-amplify';
import { parseAmplifyConfig } from 'aws-amplify/utils';
import { backendRecord } from 'environments/backend-record';
import { environment } from 'environments/environment';

// The client of the sign-in service, ready for use. What the app calls of it is handed on by name, so that
// nothing else of it is downloaded.
export { confirmSignIn, fetchAuthSession, getCurrentUser, signIn, signOut } from 'aws-amplify/auth';

const config = parseAmplifyConfig(backendRecord);
const { localBackend } = environment;
if (localBackend && config.Auth) {
  Object.assign(config.Auth.Cognito, {
    userPoolEndpoint: `${localBackend}/idp`,
    identityPoolEndpoint: `${localBackend}/identity`,
  });
}
Amplify.configure(config);
