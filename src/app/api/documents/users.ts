import type { PagedList } from '../models/paged-list';
import type { User } from '../models/user';
import type { Query } from '../query';

export const getUserProfileQuery: Query<User | null> = `
  query GetUser($id: ID!) {
    getUser(id: $id) {
      id cognitoUsername username role status blocked lastLoggedIn
      firstName lastName preferredTitle bio summary email phone dob gender city categories profilePicture isInfluencer
      placesAddedToListCount points invitedUsers
      inMailingList termsSigned allowNotifications allowLocation allowPersonalisation allowCalendar appVersion
      appConfigs
      stripeCustomerId createdAt updatedAt
      social { facebook instagram linkedIn tiktok twitter }
      emailSettings { transactions offers loyaltyCard eventInvites marketing }
      pushTokens { token device endpointArn parentApp }
      linkedCards {
        id scheme firstNumbers lastNumbers expMonth expYear expDate countryCode created updated live programId
        accountId type
      }
    }
  }
`;

/** Reads the user's push tokens; null if the user has no record. */
export const getUserPushTokensQuery: Query<User | null> = `
  query GetUser($id: ID!) {
    getUser(id: $id) {
      id
      pushTokens { token device endpointArn parentApp }
    }
  }
`;

/**
 * The fields of the user's record that may change outside this device. For example, the app's operator may block the
 * user.
 */
export const getUserChangesQuery: Query<User | null> = `
  query GetUser($id: ID!) {
    getUser(id: $id) {
      id username firstName lastName preferredTitle bio summary email phone dob gender city profilePicture isInfluencer
      status blocked invitedUsers allowNotifications allowLocation allowCalendar
      pushTokens { token device endpointArn parentApp }
      social { facebook instagram linkedIn tiktok twitter }
      emailSettings { transactions offers loyaltyCard eventInvites marketing }
    }
  }
`;

/** The fields of an account that a guest may read; null if there is no such account. */
export const getUserStatusQuery: Query<User | null> = `
  query GetUserStatus($id: ID!) {
    getUser(id: $id) { id status }
  }
`;

/** Finds a user by handle, to check whether the handle is taken. */
export const getUserByUsernameQuery: Query<PagedList<User>> = `
  query GetUserByUsername($username: String) {
    getUserByUsername(username: $username, limit: 1) { items { id } }
  }
`;

export const searchInstagramHandlesQuery: Query<PagedList<User>> = `
  query SearchElasticInstagrams($input: SearchElasticInstagramsInput) {
    searchElasticInstagrams(input: $input) {
      items { id }
      nextToken
    }
  }
`;

export const createNewUserMutation: Query<User> = `
  mutation CreateNewUser($input: CreateUserInput!) {
    createUser(input: $input) { id }
  }
`;

export const updateUserMutation: Query<User> = `
  mutation UpdateUser($input: UpdateUserInput!) {
    updateUser(input: $input) { id }
  }
`;

export const registerInvitedSignUpQuery: Query<string> = `
  query RegisterInvitedSignUp($arguments: AWSJSON) {
    registerInvitedSignUp(arguments: $arguments)
  }
`;

export const deleteUserAccountQuery: Query<string> = `
  query DeleteUserAccount($arguments: AWSJSON) {
    deleteUserAccount(arguments: $arguments)
  }
`;
