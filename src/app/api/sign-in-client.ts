import { Amplify } from 'aws-amplify';
import { parseAmplifyConfig } from 'aws-amplify/utils';
import { backendRecord } from 'environments/backend-record';
import { environment } from 'environments/environment';

// The client of the sign-in service, ready for use. What the app calls of it is handed on by name, so that
// nothing else of it is downloaded.
export { confirmSignIn, fetchAuthSession, getCurrentUser, signIn, signOut } from 'aws-amplify/auth';

// Without the pool of guests it asks for tokens only, so that users don't depend on the service for guests.
const forUsers = { ...backendRecord, aws_cognito_identity_pool_id: undefined };
const config = parseAmplifyConfig(forUsers);
const { localBackend } = environment;
if (localBackend && config.Auth) {
  Object.assign(config.Auth.Cognito, { userPoolEndpoint: `${localBackend}/idp` });
}
Amplify.configure(config);
