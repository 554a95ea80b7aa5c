/*
 * Reads the menu of a venue, an event or a repeat event, along with the publisher's currency. The
 * three documents share one menu selection, so the same code can show any of these menus; the root
 * field and result type differ.
 */
import type { Entity } from '../models/entity';
import type { Event, RepeatEvent } from '../models/event';
import type { Query } from '../query';
import { menu } from './selections';

export const venueMenuQuery: Query<Entity | null> = `
  query GetEntity($id: ID!) {
    getEntity(id: $id) {
      menu { ${menu} }
      publisher { cognitoUsername currency { name symbol } }
    }
  }
`;

export const eventMenuQuery: Query<Event | null> = `
  query GetEvent($id: ID!) {
    getEvent(id: $id) {
      menu { ${menu} }
      publisher { cognitoUsername currency { name symbol } }
    }
  }
`;

export const repeatEventMenuQuery: Query<RepeatEvent | null> = `
  query GetRepeatEvent($id: ID!) {
    getRepeatEvent(id: $id) {
      menu { ${menu} }
      publisher { cognitoUsername currency { name symbol } }
    }
  }
`;
