/**
 * Builds the demo news posts. The texts are grouped by the id of the parent they belong to, and
 * the export flattens the groups into records of one model. A post's position in its group is the
 * source of its id, age and counts, so the lists must stay sorted from newest to oldest. This
 * constant is an hour in milliseconds, the unit of the post times.
 */
const hour = 3600 * 1000;

/**
 * A post without a picture gets an empty list of images.
 */
type News = [title: string, content: string, picture?: string];

/** The news posts of venues, businesses, promoters and events, newest first. The key is the post's `parentId`. */
const news: Record<string, News[]> = {
  'entity-venue-the-blue-room': [
    [
      'A new street on the map',
      'Signal Road is now a drink: rum, burnt orange and a little fog.',
      'cocktail signal road.jpg',
    ],
    ['Inez is back', 'Our piano has missed her. Tonight from nine, requests by napkin.', 'stage inez is back.jpg'],
    ['Closed for a wedding', 'On Sunday two regulars say yes to each other, and we are all invited. Back on Monday.'],
    ...oldNews(22),
  ],
  'entity-venue-salt-ember': [
    ['The first asparagus', 'It goes straight onto the coals and needs nothing but lemon.', 'grill asparagus.jpg'],
    ['We are hiring', 'If you like fire and early evenings, come and say hello on Tuesday afternoon.'],
  ],
  'promoter-publisher-harbour-lights': [
    [
      'The line-up is complete',
      'Twelve acts, two stages and a choir. Have a look at who plays when.',
      'stage line-up.jpg',
    ],
    ['Volunteers wanted', 'Four hours of work, two days of music and a very bright T-shirt.'],
  ],
  'publisher-publisher-salt-and-ember': [
    [
      'Double points in the week',
      'Mondays to Thursdays count twice until the end of the month.',
      'dinner double points.jpg',
    ],
    ['A new house in the vines', 'Oak & Ember has opened its doors in Stellenbosch.', 'vineyard oak and ember.jpg'],
  ],
  'publisher-publisher-night-garden': [
    ['The guest list is open', 'Midnight members bring a friend for free on Thursdays.'],
  ],
  'event-event-harbour-lights-festival': [
    [
      'Doors open at noon',
      'Come early: the first two hundred get a coffee from Early Bird.',
      'coffee at the doors.jpg',
    ],
    ['Take the shuttle', 'There is no parking on the pier. Buses leave the station every ten minutes.'],
    [
      'The choir is looking for you',
      'Saltwater Choir has room for forty more voices on Sunday. Come to the Water Stage at five, learn one song in an hour, and sing it two hours later for everybody who came for somebody else.',
    ],
    ['Tickets for Sunday', 'Two hundred more: the pier is longer than we thought.', 'beach the pier.jpg'],
  ],
  'event-event-the-secret-dinner': [
    ['Bring a spoon', 'Any spoon. You will swap it with the person on your left.', 'table spoons.jpg'],
  ],
  'event-event-disco-for-beginners': [['Wear flat shoes', 'The four steps have turned into five.']],
  'repeat-event-repeat-event-the-late-set': [
    ['A new speaker in room two', 'It is called Bertha. Please be nice to her.', 'dance bertha.jpg'],
  ],
};

/**
 * Makes filler posts to give one parent a long list: 22 of them follow the Blue Room's three,
 * which makes 25. The week counts down to keep the newest first, from 'Happy hour, week 22' to
 * 'Live at the piano, week 1'.
 */
function oldNews(count: number): News[] {
  // The list above calls this function while the module is still loading. These subjects therefore
  // have to stay inside: as a constant further down the module they could not be read yet.
  const subjects = ['Happy hour', 'Live at the piano', 'Cocktail class', 'Late kitchen'];
  return Array.from({ length: count }, (_, index) => [
    `${subjects[index % subjects.length]}, week ${count - index}`,
    'As every week: first come, first served, and the last one to leave turns off the lamp.',
  ]);
}

/**
 * The views and actions grow with age: the newest post has 40 views and 3 actions, the third 54
 * and 5.
 */
export const records = {
  Update: Object.entries(news).flatMap(([parentId, list]) =>
    list.map(([title, content, picture], index) => {
      // The newest post of each parent is 3 hours old, and the ones after it are 61 hours apart:
      // 3, 64, 125 and so on. The times are relative to the start of the backend, so the news
      // stays fresh.
      const createdAt = Date.now() - (3 + index * 61) * hour;
      // The id counts from the oldest post, which is 1. A new post at the top of a list therefore
      // leaves the ids of the others unchanged.
      return {
        id: `update-${parentId}-${list.length - index}`,
        parentId,
        title,
        content,
        type: 'POST',
        images: picture ? [picture] : [],
        isPinned: false,
        viewCount: 40 + index * 7,
        actionCount: 3 + index,
        createdAt,
        updatedAt: createdAt,
      };
    }),
  ),
};
