import type { Event, RepeatEvent } from 'app/api/models/event';

/** A dated or a repeating event: its `type` tells which. */
export interface AnyEvent extends Event, RepeatEvent {}
