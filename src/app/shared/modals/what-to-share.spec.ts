/*
 * Checks what `whatToShare` returns for each type of page: the record to share, its name, the type
 * of link and the name under which the share is counted.
 */
import { type OptionsParent, type OptionsType, whatToShare } from './what-to-share';

/**
 * Has both names, so that the test notices if `businessName` is taken instead of `title`.
 */
const venue = { id: 'venue', title: 'The Blue Room', businessName: 'Blue Rooms Ltd' };
const promoter = { id: 'promoter', businessName: 'Night Garden' };
const event = { id: 'event', title: 'Piano After Dark' };
/**
 * The empty title is falsy, so `||` moves on to the parent's name, "The Blue Room", while the
 * subject remains the event.
 */
const untitled = { id: 'event', title: '' };

it.each<[string, OptionsType, OptionsParent | null, object | undefined, string, string, string, string]>([
  ['a venue', 'ENTITY', venue, undefined, 'venue', 'The Blue Room', 'place', 'place'],
  ['a promoter', 'PUBLISHER', promoter, undefined, 'promoter', 'Night Garden', 'promoter', 'promoter'],
  ['an event of a venue', 'EVENT', venue, event, 'event', 'Piano After Dark', 'event', 'event'],
  ['a repeating event of a promoter', 'REPEAT', promoter, event, 'event', 'Piano After Dark', 'event', 'repeat-event'],
  ["an untitled event under its venue's name", 'EVENT', venue, untitled, 'event', 'The Blue Room', 'event', 'event'],
  ['an event without a venue or promoter', 'EVENT', null, event, 'event', 'Piano After Dark', 'event', 'event'],
])('shares %s', (_, type, parent, item, id, name, link, countedAs) => {
  // Matches the subject by its id alone, which tells the event from its parent.
  expect(whatToShare(type, parent, item)).toMatchObject({ subject: { id }, name, link, countedAs });
});
