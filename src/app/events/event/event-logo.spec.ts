import { ItemType } from 'app/api/enums/app-enums';
import { eventLogo } from './event-logo';

const logo = 'event';
const entity = { logo: 'venue' };
const publisher = { logo: 'publisher' };
const nobody = { logo: null };

it.each([
  [{ logo, entity, publisher, ownerType: ItemType.PROMOTER }, 'publisher'],
  [{ logo, entity, publisher: nobody, ownerType: ItemType.PROMOTER }, 'event'],
  [{ logo, entity, publisher, ownerType: ItemType.ENTITY }, 'event'],
  [{ entity, publisher, ownerType: ItemType.ENTITY }, 'venue'],
  [{ entity: nobody, publisher, ownerType: ItemType.ENTITY }, 'publisher'],
  [{ logo, entity: nobody, ownerType: ItemType.ENTITY }, null],
])('%o shows the logo: %s', (event, shown) => {
  expect(eventLogo(event)).toBe(shown);
});
