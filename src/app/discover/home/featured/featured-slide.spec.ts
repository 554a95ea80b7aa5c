/*
 * Checks the plain functions behind the carousel: the order and limits of the slides, their
 * pictures, the spotlight's text and badge, and the slide that stays in front after an update.
 * Topics are written as short texts and slides are compared by their ids, so that each case fits
 * in one table row.
 */
import type { FeaturedPost } from 'app/discover/data/featured-post';
import type { Topic } from 'app/discover/data/topic';
import type { ActiveCity } from 'app/location/city.model';
import { featuredSlides, frontAmong, spotlightSlide } from './featured-slide';

/**
 * Creates topics from a text: "pinned slider:3" means one topic of the kind "pinned" and three of the kind "slider".
 */
const topics = (text: string): Topic[] =>
  text.split(' ').flatMap((part) => {
    // A part without a colon counts as one topic. An empty text still splits into one empty part,
    // which has no kind and so yields no topics.
    const [kind, count = 1] = part.split(':');
    // A kind that isn't listed in `kinds`, such as "standard", spreads nothing and keeps the
    // defaults: a titled topic that is neither pinned nor part of the slider.
    const topic = { title: kind, type: 'topic', ...kinds[kind] } as Topic;
    return kind ? Array.from({ length: Number(count) }, (_, index) => ({ ...topic, id: `${kind}${index + 1}` })) : [];
  });
const kinds: Record<string, Partial<Topic>> = {
  pinned: { pinToTop: true, sliderTopic: true },
  pinnedEvent: { pinToTop: true, type: 'event' },
  slider: { sliderTopic: true },
  venue: { type: 'venue', sliderTopic: true },
  untitled: { title: '', pinToTop: true },
};

const post: FeaturedPost = { id: 'post' };
const spotlight = { id: 'spotlight' };

// The limits count pinned topics of all types together: four pinned topics leave room for one of
// the three pinned events. The untitled topic is dropped, but the spotlight stays, since it
// depends on the list before untitled topics are removed.
it.each([
  [
    'a post and each kind of topic in the right order',
    [post],
    'standard venue slider pinned',
    'pinned1 slider1 spotlight post venue1 standard1',
  ],
  ['only five pinned topics', [], 'pinned:4 pinnedEvent:3', 'pinned1 pinned2 pinned3 pinned4 pinnedEvent1 spotlight'],
  ['only three topics of the slider', [], 'slider:4', 'slider1 slider2 slider3 spotlight'],
  [
    'only four venues and four standard topics',
    [],
    'venue:5 standard:5',
    'spotlight venue1 venue2 venue3 venue4 standard1 standard2 standard3 standard4',
  ],
  ['no topic without a title', [], 'untitled', 'spotlight'],
  ['only the post if there are no topics', [post], '', 'post'],
  ['nothing without posts and topics', [], '', ''],
])('shows %s', (_, posts, list, shown) => {
  const slides = featuredSlides(posts, topics(list), spotlight);
  expect(slides.map(({ id }) => id).join(' ')).toBe(shown);
});

it.each([
  ["a topic's picture", { image: 'a.jpg', imageType: 'events' }, /events\/700\/a\.jpg$/],
  ['no picture for a topic without one', { image: null, imageType: 'events' }, null],
  ["no picture if the topic doesn't name its folder", { image: 'a.jpg' }, undefined],
])('shows %s', (_, topic, address) => {
  // The topic has no type and isn't pinned, so it comes after the spotlight, at index 1.
  const { picture } = featuredSlides([], [{ ...topic, id: '1', title: 'Coffee' }], spotlight)[1];
  if (address) expect(picture).toMatch(address);
  else expect(picture).toBe(address);
});

it.each<[string, ActiveCity | null, number | null, string, boolean]>([
  ['no city, never seen', null, null, 'trending', true],
  [
    'the area around the user, seen 6 days ago',
    { title: 'around me', location: { lat: 0, lon: 0 } },
    6,
    'trending in your area',
    false,
  ],
  ['Durban, seen 8 days ago', { title: 'Durban' }, 8, 'trending in Durban', true],
])('names the city in the spotlight, which is new again after a week: %s', (_, city, days, end, isNew) => {
  // Without a number of days, this stays null, which means never seen. Six days are within the
  // week, so the slide isn't new; eight days are past it.
  const lastSeen = days && new Date(Date.now() - days * 24 * 60 * 60 * 1000).toISOString();
  const slide = spotlightSlide(city, lastSeen || null);
  expect(slide.subtitle).toMatch(new RegExp(`${end}$`));
  expect(slide.isNew).toBe(isNew);
});

it.each([
  ['the same as before', 'new coffee beach', 'coffee'],
  ['the one at the same position if the old one is missing', 'new beach music', 'beach'],
  ['the last one if there are fewer slides', 'new', 'new'],
  ['missing if there are no slides', '', undefined],
])('when the slides change, the one in front is %s', (_, fresh, front) => {
  const slides = (ids: string) => ids.split(' ').flatMap((id) => (id ? { id } : []));
  const shown = slides(fresh);
  // Coffee, at index 1, was in front. If it is gone, index 1 now holds beach; with a single slide,
  // the index drops to 0; without slides, index 0 finds nothing.
  expect(shown[frontAmong(shown, slides('beer coffee'), 1)]?.id).toBe(front);
});
