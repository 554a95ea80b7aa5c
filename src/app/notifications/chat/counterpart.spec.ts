/*
 * Runs `counterpartOf` on conversations with a venue, a promoter, the operator and nobody, and
 * compares the name and the route it returns.
 */
import type { ConvoLink } from 'app/api/models/conversation';
import { counterpartOf } from './counterpart';

const publisher = { id: 'house', businessName: 'Harbour Lights' };

it.each<{ conversation: ConvoLink; name: string; page?: string[] }>([
  {
    conversation: { id: 'ann-bar', entity: { id: 'bar', title: 'The Blue Room' }, publisher },
    name: 'The Blue Room',
    page: ['/place', 'bar'],
  },
  { conversation: { id: 'ann-p-house', publisher }, name: 'Harbour Lights', page: ['/promoter', 'house'] },
  // The query for the list of conversations doesn't load the ids of venues and promoters.
  { conversation: { id: 'ann-bar', entity: { title: 'The Blue Room' } }, name: 'The Blue Room' },
  { conversation: { id: 'ann-zelkadmin', publisher }, name: 'Zelk Trovane' },
  { conversation: { id: 'ann-bar' }, name: 'No longer here' },
])('shows $name as the other side of the conversation $conversation.id', ({ conversation, name, page }) => {
  expect(counterpartOf(conversation)).toMatchObject({ name });
  // `toMatchObject` above ignores a `page` that the row doesn't expect. This check compares it
  // with undefined too, so a route that appears for the operator or without an id fails the test.
  expect(counterpartOf(conversation).page).toEqual(page);
});
