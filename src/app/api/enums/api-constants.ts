import { names } from './names';

/** How a request to the backend is authorised. */
export const AuthMode = names('API_KEY', 'AWS_IAM', 'OPENID_CONNECT', 'AMAZON_COGNITO_USER_POOLS');
export type AuthMode = keyof typeof AuthMode;

export const SortDirection = names('ASC', 'DESC');
export type SortDirection = keyof typeof SortDirection;
