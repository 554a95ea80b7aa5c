/*
 * Checks the order of the topics that `fetchVenueCategoryTopics` writes to the store, with a fake
 * client in place of the server.
 */
import { TestBed } from '@angular/core/testing';
import { GraphqlClient } from 'app/api/graphql-client';
import { StoreService } from 'app/core/store/store.service';
import { TopicsService } from './topics.service';

it('shows today’s topics first, and keeps the order of the others', async () => {
  // Using the current weekday keeps `today` visible whenever the test runs.
  const topics = [{ id: 'today', daysOfWeek: [new Date().getDay()] }, { id: 'coffee' }, { id: 'beach' }];
  const send = () => Promise.resolve({ data: { listVenueCategoryTopicss: { items: topics } } });
  TestBed.configureTestingModule({ providers: [{ provide: GraphqlClient, useValue: { send } }] });
  const store = TestBed.inject(StoreService);
  store.setKey('authenticated', false);
  store.setObject('city', { title: 'Durban' });
  // The screen has `beach` before `coffee`, the reverse of the answer, so the expected order can
  // only come from the list already shown.
  store.setList('venueCategoryTopics', { items: [{ id: 'beach' }, { id: 'coffee' }], nextToken: null });
  await TestBed.inject(TopicsService).fetchVenueCategoryTopics();
  const shown = store.getList('venueCategoryTopics')?.items.map(({ id }) => id);
  expect(shown).toEqual(['today', 'beach', 'coffee']);
});
