/*
 * Lists events and repeat events whose data differs from the usual pattern, as facts that `event`
 * and `repeatEvent` turn into records. Both functions spread the facts last, so a field written
 * here, such as `images`, `ownerType` or `occurencesRules`, replaces the value they would derive.
 * Days are counted from today, which keeps the events current whenever the data is built. A
 * negative number lies in the past: "Hands at Rest" began 11 days ago and lasts 18, so it ends in
 * 7 days and is running now.
 */
import { daysUntil } from '../shared/demo-dates.ts';
import type { EventFacts, RepeatEventFacts } from './demo-event.ts';
import { lineUp, type Slot } from './demo-line-ups.ts';

/**
 * A number of days from today, not a date. An event's `inDays` and the first item of each slot in
 * its timelines both count this way, but nothing ties them together. Use the same number in both
 * places, as with `friday + 7` for the surprise guests, or the line-up falls on a different day
 * than the event.
 */
const friday = daysUntil(5);
const saturday = daysUntil(6);
/**
 * Adding 7 keeps the weekday and moves the festival a week further away. If `saturday` is 3, this
 * is 10: with `lasts: 1`, the festival starts on day 10 at 12:00 and ends on day 11 at 21:00. Its
 * second "Main Stage" uses `nextSaturday + 1` for the Sunday, so `lasts` and those slots have to
 * change together. The two stages share a title, and only their ids, 51 and 52, tell them apart.
 */
const nextSaturday = saturday + 7;

/** Special cases, to check how the app shows them: for example, an event without pictures, or at several addresses. */
export const rareEvents: EventFacts[] = [
  {
    title: 'Songs in Small Rooms',
    inDays: friday,
    from: 18,
    to: 22,
    categories: ['Live Music', 'Indie'],
    scenes: ['bistro', 'stage'],
    description: 'Five living rooms, five concerts, twenty minutes to walk from one to the next. Shoes off, please.',
    address: { title: 'The Yellow House', streetNameNumber: '12 Roodebloem Road', city: 'Cape Town' },
    location: { lat: -33.9327, lon: 18.4496 },
    images: ['bistro songs in small rooms.jpg'],
    timelines: [
      lineUp(31, 'The walk', [
        [friday, 18, 18.5, 'Night Ferry', { location: { lat: -33.9312, lon: 18.4471 } }],
        [friday, 19, 19.5, 'Ruby Castellan', { location: { lat: -33.9341, lon: 18.4459 } }],
        [friday, 20, 20.5, 'Saltwater Choir', { description: 'Twenty-two voices on one staircase.' }],
        [friday, 21, 22, 'Soup for everybody', { location: { lat: -33.9355, lon: 18.4502 }, image: null }],
      ]),
    ],
    tickets: [{ title: 'All five rooms', price: 260, quantity: 40, sold: 39 }],
  },
  {
    title: 'Three Surprise Guests',
    venue: 'venue-the-lamplighter',
    ownerType: 'PROMOTER',
    publisherId: 'publisher-harbour-lights',
    inDays: friday + 7,
    from: 20,
    to: 22.5,
    categories: ['Comedy'],
    scenes: ['theatre', 'stage'],
    description: 'We know who. We know when. We are very bad at keeping secrets, so please do not ask.',
    timelines: [
      lineUp(
        41,
        'Who it might be',
        ['Somebody from the radio', 'Somebody with a ukulele', 'Somebody’s mother'].map((guest, index) => [
          friday + 7,
          20 + index / 2,
          20.5 + index / 2,
          guest,
          { image: null },
        ]),
        { hideTimes: true, description: 'In no particular order.' },
      ),
    ],
    tickets: [{ title: 'A seat', price: 180, quantity: 250, sold: 1 }],
  },
  {
    title: 'Orchard Folk Weekend',
    venue: 'venue-fernhill-lawn',
    inDays: nextSaturday,
    lasts: 1,
    from: 12,
    to: 21,
    categories: ['Live Music', 'Festivals'],
    scenes: ['picnic', 'stage'],
    description: 'Fiddles under apple trees, two days long. Blankets are the best seats.',
    artistsList: ['artist-night-ferry', 'artist-the-paper-boats'],
    timelines: [
      lineUp(51, 'Main Stage', [
        [nextSaturday, 14, 15, 'The Paper Boats'],
        [nextSaturday, 19, 20.5, 'Night Ferry'],
      ]),
      lineUp(52, 'Main Stage', [
        [nextSaturday + 1, 13, 14, 'Breakfast Fiddles'],
        [nextSaturday + 1, 17, 18, 'Saltwater Choir'],
      ]),
      lineUp(53, 'Children’s Corner', []),
    ],
    logo: 'logo orchard-folk.jpg',
    eventFeatures: [
      {
        title: 'Borrow a fiddle',
        description: 'Twelve of them hang in the old pear tree. Ten minutes, then the next.',
        images: ['picnic borrow a fiddle.jpg'],
        status: 'ACTIVE',
      },
    ],
    sponsors: [{ id: '1', title: 'The Pear Tree Fund', desc: 'Has paid for the fiddles, and for the plasters.' }],
    menuPDFList: [{ title: 'Cider and cake', url: 'orchard-folk-cider-and-cake.pdf' }],
    buyTicketUrl: 'https://orchard-folk.example/tickets',
  },
  {
    title: 'An Evening of Very Short Films for People with Very Little Time',
    inDays: 1,
    from: 19,
    to: 20,
    categories: [],
    scenes: [],
    description: 'Eleven films, none longer than your tram ride home.',
    address: { title: 'The Shed', streetNameNumber: '3 Kent Street', city: 'Cape Town', country: 'South Africa' },
  },
  {
    title: 'Chess Under the Trees',
    inDays: 2,
    from: 15,
    to: 18,
    categories: ['Outdoor'],
    scenes: [],
    description: 'Ten boards, one teapot. Beginners play white.',
    address: { title: 'Company’s Garden', city: 'Cape Town', country: 'South Africa' },
  },
  {
    title: 'The Sourdough Clinic',
    inDays: 3,
    from: 18,
    to: 19.5,
    categories: ['Food & Wine'],
    scenes: ['bakery', 'coffee'],
    description: 'Hold your loaf up to the camera and a baker tells you what it needs. Mostly patience.',
    isOnlineEvent: true,
    phone: '+27 82 555 0142',
    address: { title: 'Live from Plum Tree Bakery', city: 'Cape Town', country: 'South Africa' },
    features: [
      { title: 'Join from anywhere', icon: ['fal', 'wifi'] },
      { title: 'Recipes to keep', icon: ['fal', 'utensils'] },
      { title: 'Coffee break at half time', icon: ['fal', 'coffee'] },
      { title: 'Children welcome', icon: ['fal', 'baby-carriage'] },
      { title: 'Pets on camera encouraged', icon: ['fal', 'paw'] },
      { title: 'Subtitles' },
    ],
    extraInfo: [
      { title: 'My loaf is flat', content: 'So were ours. Bring it anyway.' },
      { title: 'My loaf is burnt', content: 'That is called character.' },
      { title: 'Do I need a starter?', content: 'We post you one, with a name tag.' },
      { title: 'How do I join?', content: 'The link comes by e-mail an hour before.' },
      { title: 'Will it be recorded?', content: 'Yes, for a week.' },
      { title: 'May I ask about rye?', content: 'Please do. Nobody ever asks about rye.' },
    ],
  },
  {
    title: 'Hands at Rest',
    venue: 'venue-quiet-hands',
    inDays: -11,
    lasts: 18,
    from: 10,
    to: 17,
    categories: ['Outdoor'],
    scenes: ['gallery'],
    description: 'Forty drawings of people who have just put something down.',
  },
];

/** A radio show for every hour of today and tomorrow. */
const onAir: Slot[] = Array.from({ length: 48 }, (_, index) => {
  // Splits the running number into day and hour: 5 is today at 5:00, 30 is tomorrow at 6:00, and
  // 47 is tomorrow at 23:00.
  const [day, hour] = [Math.floor(index / 24), index % 24];
  // The six titles repeat four times a day. Because 24 is a multiple of 6, both days would be
  // identical if `day` weren't added to the index below. With it, today starts with the first
  // title, and tomorrow with the second: (24 + 1) % 6 = 1. The number of titles matters here: with
  // five, (24 + 1) % 5 = 0, and both days would be the same again.
  const shows = [
    'Slow Records',
    'Letters Read Aloud',
    'Low Sun',
    'The Weather, Sung',
    'Velvet Tides',
    'Ask a Grandmother',
  ];
  // The remainder turns the end of the 23:00 show into 0 instead of 24. `lineUp` sees that 0 is
  // smaller than 23 and moves the end to the next day, and `clock` writes "00:00" rather than
  // "24:00".
  return [day, hour, (hour + 1) % 24, shows[(index + day) % shows.length]];
});

/**
 * A weekday of -1 stands for no fixed weekdays, so `dates` supplies the days. Without `dates` and
 * tickets, as for the figs, no occurrences are created. Numbers in a `sold` list belong to
 * occurrences in order of day, then hour. The tent has three dates with two shows each: 212 and 48
 * are for day 2 at 18:00 and 20:00, 3 is for day 3 at 18:00, and the other three shows count 0. It
 * has no `quantity`, so it never sells out. The first film night does, with 40 of 40 chairs sold.
 */
export const rareRepeatEvents: RepeatEventFacts[] = [
  {
    title: 'Shop Window Radio',
    address: { title: 'Shop Window Radio', streetNameNumber: '88 Long Street', city: 'Cape Town' },
    daysOfWeek: [7],
    from: 0,
    to: 0,
    categories: ['Live Music'],
    scenes: ['skyline', 'stage'],
    description: 'A radio station in a shop window that never sleeps. Wave, and they say hello on air.',
    occurencesRules: [{ typeOfRepeat: 'DAILY', startTime: '00:00', endTime: '00:00' }],
    timelines: [lineUp(61, 'On air', onAir)],
  },
  {
    title: 'Full Moon Swim',
    daysOfWeek: [-1],
    dates: [9, 39, 68],
    from: 20,
    to: 21.5,
    categories: ['Outdoor', 'Sports'],
    scenes: ['beach', 'coffee'],
    description: 'Once a month, by moonlight, with a flask. It is exactly as cold as you think.',
    occurencesRules: [{ typeOfRepeat: 'MONTHLY', repeatInterval: 1, startTime: '20:00', endTime: '21:30' }],
    showWeather: true,
  },
  {
    title: 'When the Figs Are Ripe',
    venue: 'venue-hare-vine',
    daysOfWeek: [-1],
    from: 11,
    to: 15,
    categories: ['Food & Wine'],
    scenes: ['vineyard', 'table'],
    description: 'The tree decides. We ring a bell and put out the cheese.',
    occurencesRules: [{ typeOfRepeat: 'CUSTOM', startTime: '11:00', endTime: '15:00' }],
  },
  {
    title: 'The Tent of Small Planets',
    venue: 'venue-the-orchard-table',
    daysOfWeek: [-1],
    dates: [2, 3, 9],
    beginsAt: [18, 20],
    from: 18,
    to: 19,
    categories: ['Outdoor'],
    scenes: ['vineyard', 'mountain'],
    description: 'Lie down, look up, and somebody with a torch tells you what you see. Free, and there is always room.',
    occurencesRules: [{ typeOfRepeat: 'CUSTOM', startTime: '18:00', endTime: '19:00' }],
    tickets: [{ title: 'A cushion', price: 0, sold: [212, 48, 3] }],
  },
  {
    title: 'Films on a Bedsheet',
    venue: 'venue-the-long-terrace',
    daysOfWeek: [-1],
    dates: [-20, -13, -6],
    from: 20,
    to: 22,
    categories: ['Outdoor'],
    scenes: ['terrace', 'theatre'],
    description: 'Three old films, one line of washing. The neighbours wanted their bedsheet back, so that was it.',
    occurencesRules: [{ typeOfRepeat: 'CUSTOM', startTime: '20:00', endTime: '22:00' }],
    tickets: [{ title: 'A deck chair', price: 70, quantity: 40, sold: [40, 33, 28] }],
  },
];
