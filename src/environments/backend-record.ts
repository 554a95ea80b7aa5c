/*
 * Turns the environment of this build into the record that configures the backend's client
 * library. `backendRecord` is computed once, when the module loads: `chooseBackendRecord` picks a
 * backend and a welcome page, and `buildRecord` arranges them under the library's keys.
 */
import { deployment } from './deployment';
import { environment } from './environment';
import type { BackendRecord, Environment } from './environment.model';

/**
 * This constant and the next must stay above `backendRecord`: its initializer already runs the
 * functions below, and reading a constant before its declaration throws.
 */
const region = 'eu-west-1';
const developmentWelcomePage = 'http://localhost:8100/welcome/';

/** The addresses and ids of the backend that this build uses. */
export const backendRecord = chooseBackendRecord(environment);

export function chooseBackendRecord(environment: Environment): BackendRecord {
  if (environment.awsEnv === 'prod') {
    // A development build can use the production backend, but sign-in then still returns to the
    // development server.
    const welcomePage = environment.production ? environment.appWindowUrls.ios : developmentWelcomePage;
    return buildRecord(deployment.productionBackend, welcomePage);
  }
  const record = buildRecord(deployment.developmentBackend, developmentWelcomePage);
  // A local backend replaces only the GraphQL address. Sign-in and files stay with the development
  // backend.
  return environment.localBackend
    ? { ...record, aws_appsync_graphqlEndpoint: `${environment.localBackend}/graphql` }
    : record;
}

function buildRecord(backend: typeof deployment.productionBackend, welcomePage: string): BackendRecord {
  return {
    aws_project_region: region,
    aws_cognito_identity_pool_id: backend.identityPoolId,
    aws_cognito_region: region,
    aws_user_pools_id: backend.userPoolId,
    aws_user_pools_web_client_id: backend.clientId,
    oauth: {
      domain: backend.signInDomain,
      scope: ['phone', 'email', 'openid', 'profile', 'aws.cognito.signin.user.admin'],
      redirectSignIn: welcomePage,
      redirectSignOut: welcomePage,
      responseType: 'code',
    },
    federationTarget: 'COGNITO_USER_POOLS',
    aws_user_files_s3_bucket: backend.filesBucket,
    aws_user_files_s3_bucket_region: region,
    aws_appsync_graphqlEndpoint: backend.graphqlEndpoint,
    aws_appsync_region: region,
    aws_appsync_authenticationType: 'AMAZON_COGNITO_USER_POOLS',
    aws_mobile_analytics_app_id: backend.analyticsId,
    aws_mobile_analytics_app_region: region,
  };
}
