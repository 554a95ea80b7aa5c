import { menu } from './selections';

export const venueMenuQuery = `
  query GetEntity($id: ID!) {
    getEntity(id: $id) {
      menu { ${menu} }
      publisher { cognitoUsername currency { name symbol } }
    }
  }
`;

export const eventMenuQuery = `
  query GetEvent($id: ID!) {
    getEvent(id: $id) {
      menu { ${menu} }
      publisher { cognitoUsername currency { name symbol } }
    }
  }
`;

export const repeatEventMenuQuery = `
  query GetRepeatEvent($id: ID!) {
    getRepeatEvent(id: $id) {
      menu { ${menu} }
      publisher { cognitoUsername currency { name symbol } }
    }
  }
`;
