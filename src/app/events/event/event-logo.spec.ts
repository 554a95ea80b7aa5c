/*
 * Runs `eventLogo` over a table of events, each row with a title, an input and the logo that must
 * come out. The logos' texts name their sources, so a failure shows at once which source was
 * picked by mistake.
 */
import { ItemType } from 'app/api/enums/app-enums';
import { eventLogo } from './event-logo';

const logo = 'event';
const entity = { logo: 'venue' };
const publisher = { logo: 'publisher' };
const nobody = { logo: null };

// The last row passes the logo 'event' and still expects null: without a logo of the venue or the
// publisher, `eventLogo` returns before it considers the event's own.
it.each([
  ["the promoter's logo for its event", { logo, entity, publisher, ownerType: ItemType.PROMOTER }, 'publisher'],
  [
    "the event's logo if its promoter has none",
    { logo, entity, publisher: nobody, ownerType: ItemType.PROMOTER },
    'event',
  ],
  ["the event's logo for an event of a venue", { logo, entity, publisher, ownerType: ItemType.ENTITY }, 'event'],
  ["the venue's logo if the event has none", { entity, publisher, ownerType: ItemType.ENTITY }, 'venue'],
  [
    "the publisher's logo if neither the event nor its venue has one",
    { entity: nobody, publisher, ownerType: ItemType.ENTITY },
    'publisher',
  ],
  [
    'no logo if neither the venue nor the publisher has one',
    { logo, entity: nobody, ownerType: ItemType.ENTITY },
    null,
  ],
])('shows %s', (_, event, shown) => {
  expect(eventLogo(event)).toBe(shown);
});
