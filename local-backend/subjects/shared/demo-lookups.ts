/*
 * Finds demo records by exact title or id, and throws if there is none, so that a misspelt name
 * fails at the lookup.
 */
import { events, repeatEvents } from '../events/demo.ts';
import { records } from '../organisers/demo.ts';
import { venuesByHand } from '../venues/demo-by-hand.ts';
import type { Venue } from '../venues/demo-venue.ts';

export function venueCalled(title: string): Venue {
  return existing(title, venuesByHand);
}

export function eventCalled(title: string) {
  return existing(title, [...events, ...repeatEvents]);
}

export function publisherWith(id: unknown) {
  const publisher = records.Publisher.find((candidate) => candidate.id === id);
  if (!publisher) throw new Error(`There is no publisher "${id}"`);
  return publisher;
}

/**
 * The first match wins, so eventCalled prefers an event from events to a repeated one with the
 * same title.
 */
function existing<T extends { title: string }>(title: string, list: T[]): T {
  const found = list.find((candidate) => candidate.title === title);
  if (!found) throw new Error(`There is no "${title}"`);
  return found;
}
