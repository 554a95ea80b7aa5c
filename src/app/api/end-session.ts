import { backendRecord } from 'environments/backend-record';
import { environment } from 'environments/environment';

const { aws_cognito_region: region, aws_user_pools_web_client_id: ClientId } = backendRecord;
const service = environment.localBackend
  ? `${environment.localBackend}/idp`
  : `https://cognito-idp.${region}.amazonaws.com/`;

/**
 * Ends a session for good: its refresh token and all other tokens become invalid. The request completes even if the
 * page is closed.
 */
export async function endSession(refreshToken: string): Promise<void> {
  const headers = {
    'content-type': 'application/x-amz-json-1.1',
    'x-amz-target': 'AWSCognitoIdentityProviderService.RevokeToken',
  };
  const body = JSON.stringify({ ClientId, Token: refreshToken });
  await fetch(service, { method: 'POST', headers, body, keepalive: true });
}
