import type { Event, RepeatEvent } from './event';

/** A dated or a repeating event: its `type` tells which. */
export interface AnyEvent extends Event, RepeatEvent {}
