export const searchInstagramHandlesQuery = /* GraphQL */ `
  query SearchElasticInstagrams($input: SearchElasticInstagramsInput) {
    searchElasticInstagrams(input: $input) {
      items {
        id
      }
      nextToken
    }
  }
`;

export const getUserProfileQuery = /* GraphQL */ `
  query GetUser($id: ID!) {
    getUser(id: $id) {
      id
      role
      status
      username
      firstName
      cognitoUsername
      lastName
      isInfluencer
      bio
      preferredTitle
      lastLoggedIn
      invitedUsers
      termsSigned
      inMailingList
      placesAddedToListCount
      emailSettings {
        transactions
        offers
        loyaltyCard
        eventInvites
        marketing
      }
      blocked
      email
      city
      gender
      appConfigs
      appVersion
      summary
      linkedCards {
        scheme
        accountId
        countryCode
        created
        expYear
        expDate
        live
        lastNumbers
        expMonth
        updated
        programId
        firstNumbers
        id
        type
      }
      points
      allowNotifications
      allowLocation
      phone
      dob
      social {
        facebook
        instagram
        twitter
      }
      allowPersonalisation
      allowCalendar
      profilePicture
      pushTokens {
        token
        device
        endpointArn
        parentApp
      }
      categories
      stripeCustomerId
      createdAt
      updatedAt
    }
  }
`;
