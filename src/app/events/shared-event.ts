import type { AnyEvent } from 'app/api/models/any-event';
import type { SharedItem } from 'app/core/utils/share-link';
import { eventWhen } from './event/event-when';

/** An event as friends get it: the preview of its link says when it is on. */
export const sharedEvent = (event: AnyEvent): SharedItem => ({ ...event, when: () => eventWhen(event) });
