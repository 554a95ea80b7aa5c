import type { Event, RepeatEvent } from './event';

/** An event on a single date, or a repeating event: its `type` tells which. */
export interface AnyEvent extends Event, RepeatEvent {}
