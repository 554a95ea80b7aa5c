import { TestBed } from '@angular/core/testing';
import { OrderByService } from './order-by.service';

describe('OrderByService', () => {
  const order = (property: string) =>
    orderBy
      .sort([...venues], property)
      .map(({ id }) => id)
      .join('');

  const venues = [
    { id: 'a', title: ' bar', city: { rank: 2 } },
    { id: 'b', title: 'Café', city: { rank: 10 } },
    { id: 'c', title: 'ALE', city: null },
  ];
  let orderBy: OrderByService;

  beforeEach(() => (orderBy = TestBed.inject(OrderByService)));

  it('puts the greatest first and turns round when asked again', () => {
    expect([order('title'), order('title'), order('title')]).toEqual(['bac', 'cab', 'bac']);
  });

  it('starts anew with another property, also along a path with gaps', () => {
    expect([order('title'), order('city.rank'), order('title')]).toEqual(['bac', 'bac', 'bac']);
  });
});
