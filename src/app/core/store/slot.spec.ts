/*
 * Checks that values computed from a `slot` signal are refreshed even if the source emits the
 * identical object again.
 */
import { computed } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { BehaviorSubject } from 'rxjs';
import { slot } from './slot';

describe('slot', () => {
  it('updates on every write, even of the same object', () => {
    const city = { title: 'Cape Town' };
    const source = new BehaviorSubject(city);
    const signal = TestBed.runInInjectionContext(() => slot(source));
    const title = computed(() => signal().title);
    expect(title()).toBe('Cape Town');
    // Changed in place: with the default identity check, `title` would keep its cached value.
    city.title = 'Stellenbosch';
    source.next(city);
    expect(title()).toBe('Stellenbosch');
  });
});
