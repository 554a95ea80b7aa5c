import { Amplify } from 'aws-amplify';
import { parseAmplifyConfig } from 'aws-amplify/utils';
import { backendRecord } from 'environments/backend-record';
import { environment } from 'environments/environment';

/** Hands the backend record to the client library of sign-in, guest credentials and uploads. */
export function configureBackend(): void {
  const config = parseAmplifyConfig(backendRecord);
  const { localBackend } = environment;
  if (localBackend && config.Auth) {
    Object.assign(config.Auth.Cognito, {
      userPoolEndpoint: `${localBackend}/idp`,
      identityPoolEndpoint: `${localBackend}/identity`,
    });
  }
  Amplify.configure(config);
}
