/*
 * Registers a device token for push messages, and changes the token or enabled flag of an endpoint
 * known by its ARN; both go out as queries and return a string.
 */
import type { Query } from '../query';

export const createNewSNSApplicationEndpointQuery: Query<string> = `
  query CreateNewSNSApplicationEndpoint(
    $deviceType: String!, $deviceToken: String!, $env: String!, $deviceName: String
  ) {
    createNewSNSApplicationEndpoint(
      deviceType: $deviceType, deviceToken: $deviceToken, env: $env, deviceName: $deviceName
    )
  }
`;

export const updatePushTokenQuery: Query<string> = `
  query UpdatePushToken($endpointArn: String!, $deviceToken: String!, $enabled: Boolean!, $env: String) {
    updatePushToken(endpointArn: $endpointArn, deviceToken: $deviceToken, enabled: $enabled, env: $env)
  }
`;
