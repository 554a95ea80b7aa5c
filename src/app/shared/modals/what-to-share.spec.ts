import { type OptionsParent, type OptionsType, whatToShare } from './what-to-share';

const venue = { id: 'venue', title: 'The Blue Room', businessName: 'Blue Rooms Ltd' };
const promoter = { id: 'promoter', businessName: 'Night Garden' };
const event = { id: 'event', title: 'Piano After Dark' };
const untitled = { id: 'event', title: '' };

it.each<[OptionsType, OptionsParent | null, object | undefined, string, string, string, string]>([
  ['ENTITY', venue, undefined, 'venue', 'The Blue Room', 'place', 'place'],
  ['PUBLISHER', promoter, undefined, 'promoter', 'Night Garden', 'promoter', 'promoter'],
  ['EVENT', venue, event, 'event', 'Piano After Dark', 'event', 'event'],
  ['REPEAT', promoter, event, 'event', 'Piano After Dark', 'event', 'repeat-event'],
  ['EVENT', venue, untitled, 'event', 'The Blue Room', 'event', 'event'],
  ['EVENT', null, event, 'event', 'Piano After Dark', 'event', 'event'],
])('for the type %s, the parent %o and the event %o, shares %s', (type, parent, item, id, name, link, countedAs) => {
  expect(whatToShare(type, parent, item)).toMatchObject({ subject: { id }, name, link, countedAs });
});
