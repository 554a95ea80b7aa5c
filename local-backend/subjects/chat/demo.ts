/*
 * Creates Ann's demo conversations from short scripts. `conversation` turns each script into one
 * `ConvoLink` and its messages, which share their owners and refer to the link by its id. The
 * times are relative to today, so the conversations look recent whenever the backend starts. At
 * the end, links and messages are separated into the two models that the store keeps.
 */
import { daysAgo } from '../shared/demo-dates.ts';
import { publisherWith, venueCalled } from '../shared/demo-lookups.ts';
import { ann } from '../users/demo-accounts.ts';
import { lostUmbrella } from './demo-umbrella.ts';

/**
 * The other side of a conversation: a venue and the business behind it, or just a business.
 */
interface Counterpart {
  /** The second part of the conversation's id, after the user's id. */
  suffix: string;
  /**
   * Becomes the author or receiver of each message. The account's username is looked up
   * separately, for the owners.
   */
  publisherId: string;
  /**
   * Is "na" if the conversation is with a business and not about a venue.
   */
  entityId: string;
}

/** Creates a conversation from text. Ann's messages begin with ">", those of the other side with "<". */
function conversation({ suffix, publisherId, entityId }: Counterpart, lastDaysAgo: number, text: string) {
  const id = `${ann.id}${suffix}`;
  // A match runs from the marker to the end of the line, which drops the indentation and blank
  // lines. An empty script gives no match, hence the fallback to an empty list.
  const lines = text.match(/[<>].+/g) ?? [];
  // Messages are 1/200 of a day apart, which is 7.2 minutes. With eight lines and `lastDaysAgo`
  // 0.1, the first is 0.14 days old and the last 0.105. The times must increase, since messages
  // are sorted by them.
  const times = lines.map((_, index) => Date.parse(daysAgo(lastDaysAgo + (lines.length - index) / 200)));
  // A conversation without messages, like the one with Casa Lumen, has no first time to start
  // from.
  const created = times[0] ?? Date.parse(daysAgo(lastDaysAgo));
  // Owners are usernames, not user ids: `createMessage` looks for the sender's username in the
  // link's owners and refuses the message if it isn't there.
  const shared = { owners: [ann.cognitoUsername, publisherWith(publisherId).cognitoUsername], status: 'ACTIVE' };
  return {
    link: {
      ...shared,
      id,
      userId: ann.id,
      publisherId,
      entityId,
      createdAt: created,
      updatedAt: times.at(-1) ?? created,
    },
    messages: lines.map((line, index) => {
      // The marker decides the direction. It is then cut off together with the space after it, so
      // a script needs exactly one space there.
      const isOwn = line.startsWith('>');
      return {
        ...shared,
        id: `${id}-message-${index + 1}`,
        messageConversationId: id,
        content: line.slice(2),
        author: isOwn ? ann.id : publisherId,
        receiver: isOwn ? publisherId : ann.id,
        entity: entityId,
        createdAt: times[index],
        updatedAt: times[index],
      };
    }),
  };
}

/**
 * Works for venues in the demo data. Other counterparts are written out below.
 */
function withVenue(title: string): Counterpart {
  const { id, publisherId } = venueCalled(title);
  return { suffix: `-${id}`, publisherId: String(publisherId), entityId: id };
}

/**
 * Covers different cases: an answered conversation, one that waits for an answer, a long one, an
 * empty one, and some without an existing venue.
 */
const conversations = [
  conversation(
    withVenue('The Blue Room'),
    0.1,
    `
    > Hi! We are four on Friday. Is the piano playing that night?
    < Hello Ann! It is, from nine. Inez is back from her tour and in a very good mood.
    > Lovely. Could we sit close to it?
    < I have put you at table 2. You could turn the pages for her.
    > I can’t read music.
    < Neither can she 🙂
    > See you on Friday then!
    < We look forward to it. Ring the bell if the blue door is shut.
  `,
  ),
  conversation(
    withVenue('Salt & Ember'),
    2,
    `
    > Good morning, I have asked for a table for six. It is my father’s birthday. May we bring a cake?
    < Of course. We keep it cold and bring it out with candles. How many?
    > Sixty-five. He will say it is too many.
  `,
  ),
  conversation(withVenue('Otter & Thistle'), 3, lostUmbrella),
  conversation(withVenue('Casa Lumen'), 4, ''),
  conversation(
    {
      suffix: '-p-publisher-harbour-lights',
      publisherId: 'publisher-harbour-lights',
      entityId: 'na',
    },
    6,
    `
    > Is there parking near the pier?
    < There is, but take the train if you can. It stops right behind the stage and runs until one.
  `,
  ),
  conversation(
    {
      suffix: '-zelkadmin',
      publisherId: 'publisher-zelk-trovane',
      entityId: 'na',
    },
    15,
    `
    > Could you add a filter for places with a proper bathtub? I am only half joking.
    < We love it. It is on the wall in our office now. For today we can offer "open fire".
    > That will do!
  `,
  ),
  // The venue no longer exists, but the business that owned it does.
  conversation(
    { suffix: '-venue-the-fog-horn', publisherId: 'publisher-night-garden', entityId: 'venue-the-fog-horn' },
    40,
    `
    > Is it true that The Fog Horn is closing?
    < It is. The building gets a lift, and the lift wants to stand where the bar is.
    > I had my first Martini at your counter.
    < We remember. You asked for a straw. Come on Saturday, we are drinking what is left!
  `,
  ),
];

export const records = {
  ConvoLink: conversations.map(({ link }) => link),
  Message: conversations.flatMap(({ messages }) => messages),
};
