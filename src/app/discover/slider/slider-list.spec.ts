/*
 * Tests `SliderList` with the real store, while the venue search and the topics request are
 * mocked. Each test changes the URL parameters, the city or the home tab's topics, then reads the
 * list's signals and the filters that each search received.
 */
import { TestBed } from '@angular/core/testing';
import { ErrorType } from 'app/api/error-type';
import { StoreService } from 'app/core/store/store.service';
import type { PlaceSearchInputs } from 'app/search/places/place-search.model';
import { PlacesService } from 'app/search/places/places.service';
import type { Topic } from '../data/topic';
import { TopicsService } from '../data/topics.service';
import { SliderList } from './slider-list';

const location = { lat: -33.9, lon: 18.4 };
const capeTown = { title: 'Cape Town', areas: [{ title: 'Gardens' }], location };
const durban = { title: 'Durban', areas: [], location };
const onSlider = { type: 'topic', sliderTopic: true };
/**
 * Only the first two belong on the slider: "coffee" lacks `sliderTopic`, and "jazz" has another
 * type. "piers" is limited to Durban, so Cape Town shows one title and Durban two.
 */
const topics = [
  { id: 'rooftops', ...onSlider, category: 'Drinks', subCategory: 'Rooftops' },
  { id: 'piers', ...onSlider, tag: 'Pier', allowedCities: ['Durban'] },
  { id: 'coffee', type: 'topic', category: 'Coffee' },
  { id: 'jazz', type: 'event', sliderTopic: true },
] as Topic[];

describe('SliderList', () => {
  const searchForSliderPlaces = vi.fn();
  const readTopics = vi.fn();
  let store: StoreService;
  let list: SliderList;

  const searched = () => searchForSliderPlaces.mock.calls.map(([filters]) => filters as PlaceSearchInputs);
  const titles = () => list.sliderTopics().map(({ id }) => id);

  beforeEach(() => {
    // This removes the mocks' answers as well as their calls, so the default answer has to be set
    // after it.
    vi.resetAllMocks();
    searchForSliderPlaces.mockResolvedValue({ items: [{ id: 'arch' }], nextToken: null });
    TestBed.configureTestingModule({
      providers: [
        SliderList,
        { provide: PlacesService, useValue: { searchForSliderPlaces } },
        { provide: TopicsService, useValue: { readTopics } },
      ],
    });
    store = TestBed.inject(StoreService);
    store.setKey('authenticated', false);
    list = TestBed.inject(SliderList);
  });

  it('clears the topic’s filters when the address no longer has a query', () => {
    store.setObject('city', capeTown);
    store.setList('venueCategoryTopics', { items: topics, nextToken: null });
    list.handleQueryParams({ category: 'Drinks', subCategory: 'Rooftops' });
    expect([list.topicSelected()?.id, list.isTrending()]).toEqual(['rooftops', false]);
    // Without any parameter, `searchByParams` clears the filters instead of merging, so the second
    // search has no subcategory.
    list.handleQueryParams({});
    expect([list.topicSelected(), list.isTrending()]).toEqual([undefined, true]);
    expect(searched().map(({ subCategories }) => subCategories)).toEqual([['Rooftops'], []]);
  });

  it('returns to "Trending" if the new city lacks the topic, even while its topics load', () => {
    store.setObject('city', durban);
    store.setList('venueCategoryTopics', { items: topics, nextToken: null });
    list.handleQueryParams({});
    expect(titles()).toEqual(['rooftops', 'piers']);
    list.selectTopic(list.sliderTopics()[1]);
    expect(list.topicSelected()?.id).toBe('piers');
    // Neither source has topics now, so `allTopics` keeps its last value. The new city then
    // filters that value down to "rooftops".
    store.setList('venueCategoryTopics', null);
    store.setObject('city', capeTown);
    expect([titles(), list.isTrending()]).toEqual([['rooftops'], true]);
    // The move causes a single search, and its tags are already empty: no request for Cape Town is
    // sent with "Pier".
    expect(searched().map(({ city, tags }) => [city, tags])).toEqual([
      ['Durban', []],
      ['Durban', ['Pier']],
      ['Cape Town', []],
    ]);
  });

  it('loads its own topics while the home tab has none, without changing that tab’s list', async () => {
    const nothing = { items: [], nextToken: null };
    // An empty list must count like a missing one, so that `allTopics` falls back to the topics
    // the list has read itself.
    store.setList('venueCategoryTopics', nothing);
    readTopics.mockResolvedValue(topics);
    list.handleQueryParams({});
    store.setObject('city', capeTown);
    // Waits for a timer, by which time the promise callbacks have run and the topics read are in
    // place.
    await new Promise((resolve) => setTimeout(resolve));
    expect(titles()).toEqual(['rooftops']);
    expect(store.getList('venueCategoryTopics')).toEqual(nothing);
    store.setObject('city', durban);
    expect(titles()).toEqual(['rooftops', 'piers']);
    // As soon as the home tab has topics, they take precedence over the list's own, so "rooftops"
    // disappears.
    store.setList('venueCategoryTopics', { items: [topics[1]], nextToken: null });
    expect(titles()).toEqual(['piers']);
    expect(readTopics).toHaveBeenCalledTimes(1);
  });

  it('shows no failure if the search itself has changed the city', async () => {
    // The city changes to Durban during the search for Cape Town, which then yields nothing. Only
    // this call behaves so; the next one gets the default answer.
    searchForSliderPlaces.mockImplementationOnce(() => {
      store.setObject('city', durban);
      return Promise.resolve(undefined);
    });
    list.handleQueryParams({});
    store.setObject('city', capeTown);
    await new Promise((resolve) => setTimeout(resolve));
    expect([list.city()?.title, list.failure()]).toEqual(['Durban', null]);

    // A real error must still be reported, so that the check above can't pass merely because
    // failures are never shown.
    searchForSliderPlaces.mockResolvedValue(ErrorType.ERROR);
    list.resetFilters();
    await new Promise((resolve) => setTimeout(resolve));
    expect(list.failure()).toBe('ERROR');
  });
});
