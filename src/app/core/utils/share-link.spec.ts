/*
 * Checks the link, title, description and picture that `shareLink` builds from a type and an item.
 * The first table compares only links and pictures, the second only titles and descriptions, and
 * the test between them compares a complete result for one event.
 */
import { environment } from 'environments/environment';
import { translate } from '../language/texts';
import { type ShareLinkType, type SharedItem, shareLink } from './share-link';

const { s3Url } = environment.aws;
const { general, place, list } = environment.shareImages;
const share = `https://${environment.website}share/`;

const jazz: SharedItem = {
  id: '7',
  type: 'DEFAULT',
  title: 'Jazz Night',
  description: 'Three bands',
  city: 'Cape Town',
  entity: { title: 'Zododu Bar' },
  images: ['a.jpg', 'b.jpg'],
  // `shareLink` calls this inside `inEnglish`, so the text is translated only then, not when the
  // item is created.
  when: () => translate('DATES.tomorrowAt', { time: '8:00 pm' }),
};

describe('shareLink', () => {
  // The last two values are the path after "share/" and the address of the picture. The id "a#b"
  // must arrive as "a%23b", or the browser would take the rest of the link for a fragment. The
  // same list has a code that must not appear in its link, since only an invitation carries one.
  it.each<[name: string, ShareLinkType, SharedItem, string, string]>([
    ['an event', 'event', { id: '7', type: 'DEFAULT' }, 'event?id=7&from=x', general],
    ['a repeating event', 'event', { id: '7', type: 'REPEAT' }, 'repeat-event?id=7&from=x', general],
    [
      'one date of a repeating event',
      'event',
      { id: '7', type: 'REPEAT', start: () => 1780077600000 },
      'repeat-event?id=7&start=1780077600000&from=x',
      general,
    ],
    [
      'an event with the picture of its category',
      'event',
      { id: '7', type: 'DEFAULT', images: ['jazz.jpg'], imagePrefixType: 'categories' },
      'event?id=7&from=x',
      `${s3Url}categories/400/jazz.jpg`,
    ],
    ['a venue', 'place', { id: '7' }, 'place?id=7&from=x', place],
    ['a list', 'list', { id: 'a#b', securityCode: 'c' }, 'zelk-list?id=a%23b&from=x', list],
    ['a user’s top list', 'zododu', { id: '7' }, 'zododu?id=7&from=x', list],
    [
      'the top list of a user with a picture',
      'zododu',
      { id: '7', profilePicture: 'me.jpg' },
      'zododu?id=7&from=x',
      `${s3Url}profile-pictures/400/me.jpg`,
    ],
    [
      'an invitation to a list',
      'user-saved-places',
      { id: '7', securityCode: 'c&d' },
      'user-saved-places?id=7&invite=c%26d&from=x',
      list,
    ],
    [
      'an invitation to a list without a code',
      'user-saved-places',
      { id: '7' },
      'user-saved-places?id=7&invite=true&from=x',
      list,
    ],
    ['a promoter', 'promoter', { id: '7', logo: 'a.jpg' }, 'promoter?id=7&from=x', `${s3Url}logo/400/a.jpg`],
    ['an artist', 'artist', { id: '7', images: ['a.jpg'] }, 'artist?id=7&from=x', `${s3Url}artist/400/a.jpg`],
    [
      'an artist with a picture on another website',
      'artist',
      { id: '7', images: ['https://music.example/a.jpg'] },
      'artist?id=7&from=x',
      general,
    ],
    ['an invitation to the app', 'invite', { id: '7' }, 'welcome?invitedBy=7', general],
    ['an unknown type', 'repeat-event' as ShareLinkType, { id: '7' }, '', general],
  ])('returns the link and the picture for %s', (_, kind, item, path, image) => {
    // The folder "logo" applies only to types that have no folder of their own, so the artist's
    // picture still comes from "artist". The suffix ends the query, but invitations to the app and
    // unknown types ignore it.
    expect(shareLink(kind, item, 'logo', '&from=x')).toMatchObject({ link: share + path, image });
  });

  it('describes an event by its title, place and time', () => {
    // Without `mainImage`, the first of the two images is used. The description is joined from
    // time, venue and text, each with its own ending, which explains the space after "Three
    // bands."
    expect(shareLink('event', jazz, 'logo')).toEqual({
      link: `${share}event?id=7`,
      title: 'Jazz Night at Zododu Bar, Cape Town - Zelk Trovane',
      description: 'Tomorrow at 8:00 pm - Zododu Bar - Three bands. ',
      image: `${s3Url}events/400/a.jpg`,
    });
  });

  // The invitation's fixed title wins over the name and the city. The artist has neither `title`
  // nor `businessName`, so `firstName` is used. Only a description that comes from the type, as
  // for the top list, gets the app's name at its end.
  it.each<[name: string, ShareLinkType, SharedItem, string, string]>([
    ['an invitation to the app', 'invite', { id: '7', firstName: 'Ann', city: 'Cape Town' }, 'Come join the party', ''],
    ['an artist', 'artist', { id: '7', firstName: 'Ann' }, 'Ann', ''],
    [
      'a user’s top list',
      'zododu',
      { id: '7', title: 'Ann' },
      'Ann',
      "Check out Ann's top 1% list on the Zelk Trovane App - Zelk Trovane",
    ],
  ])('returns the title and the description for %s', (_, kind, item, title, description) => {
    expect(shareLink(kind, item)).toMatchObject({ title: `${title} - Zelk Trovane`, description });
  });
});
