/*
 * Tests sorting by plain and nested properties. The service remembers the last property and
 * direction, so the order of the calls within a test decides the results.
 */
import { TestBed } from '@angular/core/testing';
import { OrderByService } from './order-by.service';

describe('OrderByService', () => {
  // Sorts a copy, since `sort` changes the array it is given.
  const order = (property: string) =>
    orderBy
      .sort([...venues], property)
      .map(({ id }) => id)
      .join('');

  // Compared as BAR, CAFÉ and ALE, the titles give "bac" in descending order. The ranks 10, 2 and
  // none give the same, but as text, 2 would come before 10.
  const venues = [
    { id: 'a', title: ' bar', city: { rank: 2 } },
    { id: 'b', title: 'Café', city: { rank: 10 } },
    { id: 'c', title: 'ALE', city: null },
  ];
  let orderBy: OrderByService;

  beforeEach(() => (orderBy = TestBed.inject(OrderByService)));

  it('sorts in descending order first, and reverses the order with each further call', () => {
    expect([order('title'), order('title'), order('title')]).toEqual(['bac', 'cab', 'bac']);
  });

  it('sorts in descending order again for another property, even if some records lack it', () => {
    expect([order('title'), order('city.rank'), order('title')]).toEqual(['bac', 'bac', 'bac']);
  });
});
