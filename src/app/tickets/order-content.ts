import { EventType, RecordStatus } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { Currency } from 'app/api/models/price';
import type { Coupon } from 'app/api/models/ticket';
import type { User } from 'app/api/models/user';
import { inEnglish } from 'app/core/language/texts';
import { dateRange, dateText } from 'app/core/utils/helpers/date-texts';
import { fullName } from 'app/core/utils/helpers/full-name';
import { placeOf } from 'app/shared/event-dates/when-is';
import { environment } from 'environments/environment';
import { type TicketTypeWithChoice, mapAdditionalOptionsFromVariations } from './ticket-choice';

/** An order for tickets that are free, or that a coupon pays for completely. */
export interface FreeOrder {
  /** The chosen ticket types. */
  variations: TicketTypeWithChoice[];
  currency?: Currency | null;
  applyCoupon?: Coupon | null;
}

/** The data that a claim of free tickets sends to the backend, without its timestamps. */
export type ClaimContent = ReturnType<typeof claimContent>;

export const orderEnvironment = environment.production ? 'PROD' : 'DEV';

/**
 * The fields by which orders and tickets identify an event: `repeatEventId` for a repeating event, `eventId` for any
 * other event. The unused field is "na".
 */
export function eventIds({ id, type }: AnyEvent) {
  const isRepeat = type === EventType.REPEAT;
  return { repeatEventId: isRepeat ? id : 'na', eventId: isRepeat ? 'na' : id };
}

/**
 * The data that free and paid orders have in common. The backend writes it on the tickets and into the buyer's e-mail.
 * It contains the event's local time, so wait for `zonesKnown` before calling this function.
 */
export function orderDetails(event: AnyEvent, date: Occurence | null | undefined, user: User) {
  const { type, entity, publisher, config } = event;
  const place = placeOf(event);
  return {
    env: orderEnvironment,
    userId: user.id,
    userEmail: user.email,
    userName: fullName(user),
    cognitoUsername: user.cognitoUsername,
    publisherCognito: publisher?.cognitoUsername,
    ...eventIds(event),
    eventType: type ?? EventType.DEFAULT,
    eventName: event.title,
    eventImg: event.images?.[0] ?? null,
    eventAddress: event.address,
    eventStartTimestamp: date ? Date.parse(date.startDate!) : event.dateTime,
    eventTimeString: inEnglish(() =>
      date
        ? dateText(date.startDate, 'ddd D MMM YYYY - h:mm A', place)
        : dateRange(event.startDate, event.endDate, null, place),
    ),
    entityTitle: entity?.title ?? null,
    entityImg: entity?.images?.[0] ?? null,
    entityUrl: entity ? venuePage(entity) : null,
    customEmailMessage: config?.ticketConfig?.customEmailMessage ?? null,
    ttl: null,
  };
}

export function claimContent(order: FreeOrder, event: AnyEvent, date: Occurence | null | undefined, user: User) {
  return {
    ...orderDetails(event, date, user),
    ...order,
    variations: mapAdditionalOptionsFromVariations(order.variations),
    publisherId: event.publisherId ?? event.publisher?.id,
    zelkfluencerId: 'na',
    ticketActivasted: null,
    status: RecordStatus.ACTIVE,
  };
}

function venuePage({ id, username }: { id?: string; username?: string | null }): string {
  return encodeURI(`https://${environment.website}places/${username ? `place/${username}` : id}`);
}
