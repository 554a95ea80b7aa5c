import { EventType } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import { whenIs } from 'app/shared/event-dates/when-is';
import { type TicketAvailability, mapTicketAvailability } from './ticket-availability';

/** An event with the data that its page shows. */
export interface LoadedEvent extends AnyEvent, TicketAvailability {
  imagePrefixType?: 'events' | 'categories';
  /** Pictures of the event and of its venue. */
  gallery?: { type: string; image: string }[];
}

/** Adds the data that the event's page shows. `categoryImage` is the picture to use if the event has no pictures. */
export function loadedEvent(event: AnyEvent, categoryImage?: string | null): LoadedEvent {
  const { address, entity } = event;
  const hasImages = !!event.images?.length;
  const images = hasImages || !categoryImage ? event.images : [categoryImage];
  const imagePrefixType = hasImages ? 'events' : 'categories';
  const pictures = [
    { type: imagePrefixType, image: images?.[0] },
    { type: 'entities', image: entity?.images?.[0] },
  ];
  return mapTicketAvailability<LoadedEvent>({
    ...event,
    ...(event.type === EventType.REPEAT && nextDate(event)),
    address: address ?? entity?.address,
    images,
    imagePrefixType,
    ...(entity?.images?.length && { gallery: pictures.filter(hasImage) }),
  });
}

function nextDate(event: AnyEvent) {
  const date = whenIs(event);
  return {
    daysOfWeek: event.daysOfWeek ?? [8],
    startDate: date?.start.toISOString(),
    endDate: date?.end?.toISOString(),
  };
}

const hasImage = (picture: { type: string; image?: string }): picture is { type: string; image: string } =>
  !!picture.image;

declare module 'app/core/store/slots' {
  interface ObjectSlots {
    currentEvent: LoadedEvent;
  }
}
