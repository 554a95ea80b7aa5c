import type { FeaturedPost } from 'app/discover/data/featured-post';
import type { Topic } from 'app/discover/data/topic';
import type { ActiveCity } from 'app/location/city.model';
import { featuredSlides, frontAmong, spotlightSlide } from './featured-slide';

/** "pinned slider:3": one pinned topic, and three for the slider. */
const topics = (text: string): Topic[] =>
  text.split(' ').flatMap((part) => {
    const [kind, count = 1] = part.split(':');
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

it.each([
  [[post], 'standard venue slider pinned', 'pinned1 slider1 spotlight post venue1 standard1'],
  [[], 'pinned:4 pinnedEvent:3', 'pinned1 pinned2 pinned3 pinned4 pinnedEvent1 spotlight'],
  [[], 'slider:4', 'slider1 slider2 slider3 spotlight'],
  [[], 'venue:5 standard:5', 'spotlight venue1 venue2 venue3 venue4 standard1 standard2 standard3 standard4'],
  [[], 'untitled', 'spotlight'],
  [[post], '', 'post'],
  [[], '', ''],
])('shows the posts %j and the topics "%s" as "%s"', (posts, list, shown) => {
  const slides = featuredSlides(posts, topics(list), spotlight);
  expect(slides.map(({ id }) => id).join(' ')).toBe(shown);
});

it.each([
  [{ image: 'a.jpg', imageType: 'events' }, /events\/700\/a\.jpg$/],
  [{ image: null, imageType: 'events' }, null],
  [{ image: 'a.jpg' }, undefined],
])('for the topic %j, the picture is %s', (topic, address) => {
  const { picture } = featuredSlides([], [{ ...topic, id: '1', title: 'Coffee' }], spotlight)[1];
  if (address) expect(picture).toMatch(address);
  else expect(picture).toBe(address);
});

it.each<[ActiveCity | null, number | null, string, boolean]>([
  [null, null, 'trending', true],
  [{ title: 'around me', location: { lat: 0, lon: 0 } }, 6, 'trending in your area', false],
  [{ title: 'Durban' }, 8, 'trending in Durban', true],
])('names the city %j in the spotlight, last seen %s days ago', (city, days, end, isNew) => {
  const lastSeen = days && new Date(Date.now() - days * 24 * 60 * 60 * 1000).toISOString();
  const slide = spotlightSlide(city, lastSeen || null);
  expect(slide.subtitle).toMatch(new RegExp(`${end}$`));
  expect(slide.isNew).toBe(isNew);
});

it.each([
  ['new coffee beach', 'coffee'],
  ['new beach music', 'beach'],
  ['new', 'new'],
  ['', undefined],
])('when "beer coffee" with coffee in front becomes "%s", the slide in front is %s', (fresh, front) => {
  const slides = (ids: string) => ids.split(' ').flatMap((id) => (id ? { id } : []));
  const shown = slides(fresh);
  expect(shown[frontAmong(shown, slides('beer coffee'), 1)]?.id).toBe(front);
});
