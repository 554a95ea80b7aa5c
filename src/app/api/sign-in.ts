import { pageStorage } from 'app/core/device/page-storage';
import { backendRecord } from 'environments/backend-record';

/** The client of the sign-in service: a download of its own, which no guest needs to look around. */
export const signInClient = () => import('./sign-in-client');

const lastUser = `CognitoIdentityServiceProvider.${backendRecord.aws_user_pools_web_client_id}.LastAuthUser`;

/** Whether that client has left a session on the device. */
export const hasSession = () => pageStorage.getItem(lastUser) !== null;
