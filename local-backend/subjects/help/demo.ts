/**
 * Turns a compact list of questions and answers into the HelpTopic records of the demo. `topic`
 * names the parts of each topic, and the mapping at the end derives ids, numbers and joined texts
 * from them. Positions in the source decide the numbering, so moving a topic or an article
 * renumbers those around it. This one fixed date serves as creation and update time of all topics,
 * which keeps the records the same on each start.
 */
const created = '2024-03-01T08:00:00.000Z';

/** The title of an article, followed by its paragraphs. */
type Article = [title: string, ...paragraphs: string[]];

/**
 * Gives names to positional arguments, which keeps the long list below short. The type of
 * `articles` also lets the compiler refuse an article without a title. An article with a title
 * alone is accepted and ends up with empty content.
 */
function topic(title: string, subtitle: string, icon: string, articles: Article[]) {
  return { title, subtitle, icon, articles };
}

/**
 * In each inner array the first string is the question and the rest are paragraphs of the answer.
 * The answers quote rules of the app, such as twenty minutes to use an offer or one point for each
 * unit of money. Nothing here calculates these figures, so whoever changes such a rule has to
 * change the text as well.
 */
const topics = [
  topic('Getting started', 'Find your way around', 'compass-outline', [
    [
      'How do I choose my city?',
      'Tap the name of the city at the top of Places or Events. You can also choose an area of it, or "around me" to see what is close to where you are.',
      'Your choice is kept until you change it.',
    ],
    [
      'How are the places chosen?',
      'Our team visits every place before it appears here. We look at the food and drinks, the service, the room and whether we would send a friend there.',
      'Nobody can pay to be listed.',
    ],
    [
      'Can I look around without an account?',
      'Yes. Places, events and public lists are open to everybody. You only need an account to book, buy tickets, claim offers or save something for later.',
    ],
  ]),
  topic('Bookings', 'Tables, requests and changes', 'calendar-outline', [
    [
      'What does "Pending" mean?',
      'The venue has your request and has yet to answer. As soon as it does, the booking moves to Confirmed.',
      'Some venues confirm by themselves. Then your table is yours at once.',
    ],
    [
      'How do I cancel a booking?',
      'Open Profile, then your bookings. Tap the booking and choose Cancel, or slide it to the left.',
      'Please cancel as early as you can, so that somebody else gets the table.',
    ],
    ['We will be late', 'Open the booking and call the venue from there. Most keep a table for fifteen minutes.'],
    [
      'Can I ask for a table at an event?',
      'Many events have tables with drinks or a better view. Open the event and look for Tables. The organiser answers each request in person.',
    ],
  ]),
  topic('Events and tickets', 'Before, at and after the door', 'ticket-outline', [
    [
      'Where is my ticket?',
      'In your profile under My Zelk Tickets. Each ticket has a QR code that is scanned at the door. It opens without a connection as well, once you have looked at it.',
    ],
    [
      'I have paid but I see no ticket',
      'Tickets arrive a few seconds after the payment. If yours is not there after five minutes, send us a message with the reference that the app showed you.',
    ],
    [
      'Can I give my ticket to a friend?',
      'Yes. The door needs the QR code, so send a picture of it. It can only be scanned once.',
    ],
    [
      'The event was cancelled',
      'You get the whole amount back, the booking fee included. It takes up to ten days to reach your card.',
    ],
  ]),
  topic('Rewards and offers', 'Points, perks and how to use them', 'gift-outline', [
    [
      'How do I use an offer?',
      'Claim it, go to the venue and open it under My Rewards. When you are about to pay, slide the button and show the screen to the staff. You have twenty minutes to do so.',
    ],
    [
      'How do I collect points?',
      'Link a payment card once. Whenever you pay with it at a venue that takes part, you get one point for each unit of money that you spend.',
      'Points appear when the payment has cleared, which takes one to three days.',
    ],
    [
      'What are tiers?',
      'All the points that you ever collected decide your tier. Spending points on a reward does not lower it.',
    ],
    [
      'Why can I not claim this reward?',
      'Either it costs more points than you have, or it is kept for members of a higher tier. The reward itself tells you which.',
    ],
  ]),
  topic('Lists', 'Plan a day, share a taste', 'list-outline', [
    [
      'How do I share a list?',
      'Open the list and tap Share. Whoever opens the link can look at it; those whom you invite can add places and tick them off too.',
    ],
    [
      'Who can see my lists?',
      'Only you and the people who joined, unless you make a list public. You can change that at any time on the list itself.',
    ],
  ]),
  topic('Your account', 'Settings, notifications and privacy', 'person-outline', [
    [
      'I get too many notifications',
      'Open a venue that you follow and turn off its notifications, or turn all of them off in the settings. You keep following it either way.',
    ],
    [
      'How do I change my phone number?',
      'Open Profile and tap "Edit profile". You still sign in with the old number. To change that as well, send us a message.',
    ],
    ['How do I change the language?', 'Open the settings and tap the language. All texts change at once.'],
    [
      'How do I delete my account?',
      'Open the settings and choose "Delete your account and data". Your bookings, tickets and points go with it, and nobody can bring them back.',
    ],
  ]),
];

/**
 * The id comes from the title: "Events and tickets" becomes "events-and-tickets". Renaming a topic
 * therefore changes its id, and two topics with the same title would share one. Only spaces are
 * replaced, so other punctuation in a title would stay in the id. Topics and articles count from
 * 1, and the articles start again in each topic: "We will be late" is number 3 of "Bookings". A
 * blank line separates the paragraphs within `content`, so the two paragraphs of "How are the
 * places chosen?" become one string.
 */
export const records = {
  HelpTopic: topics.map(({ title, subtitle, icon, articles }, position) => ({
    id: title.toLowerCase().replaceAll(' ', '-'),
    title,
    subtitle,
    index: position + 1,
    icon,
    color: 'primary',
    sections: articles.map(([articleTitle, ...paragraphs], index) => ({
      index: index + 1,
      title: articleTitle,
      content: paragraphs.join('\n\n'),
      type: 'TEXT',
    })),
    createdAt: created,
    updatedAt: created,
  })),
};
