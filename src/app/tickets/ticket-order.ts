/*
 * Builds the fields that an order sends about its event, the chosen date and the buyer.
 * `orderDetails` takes the time from the occurrence if there is one and otherwise from the event,
 * and uses the two helpers below it for the buyer's name and the venue's web address. Nothing is
 * read from a store or saved here, so the result depends only on the arguments and the
 * environment.
 */
import { EventType } from 'app/api/enums/app-enums';
import type { Occurence } from 'app/api/models/event';
import type { User } from 'app/api/models/user';
import { dateRange } from 'app/core/utils/helpers/date-texts';
import { dayjs } from 'app/core/utils/helpers/dates';
import type { AnyEvent } from 'app/events/any-event';
import { environment } from 'environments/environment';

export const orderEnvironment = environment.production ? 'PROD' : 'DEV';

/** What free and paid orders alike tell the backend, which writes it on the tickets and into the buyer's e-mail. */
export function orderDetails(event: AnyEvent, date: Occurence | null | undefined, user: User) {
  const { id, type, entity, publisher, config } = event;
  // The id goes into one of two fields and the other gets 'na': a repeating event 'r1' gives
  // `repeatEventId: 'r1'` and `eventId: 'na'`.
  const isRepeat = type === EventType.REPEAT;
  return {
    env: orderEnvironment,
    userId: user.id,
    userEmail: user.email,
    userName: fullName(user),
    cognitoUsername: user.cognitoUsername,
    publisherCognito: publisher?.cognitoUsername,
    repeatEventId: isRepeat ? id : 'na',
    eventId: isRepeat ? 'na' : id,
    eventType: type ?? EventType.DEFAULT,
    eventName: event.title,
    eventImg: event.images?.[0] ?? null,
    eventAddress: event.address,
    eventStartTimestamp: date ? Date.parse(date.startDate!) : event.dateTime,
    eventTimeString: date
      ? dayjs(date.startDate).format('ddd D MMM YYYY - h:mm A')
      : dateRange(event.startDate, event.endDate),
    entityTitle: entity?.title ?? null,
    entityImg: entity?.images?.[0] ?? null,
    entityUrl: entity ? venuePage(entity) : null,
    customEmailMessage: config?.ticketConfig?.customEmailMessage ?? null,
    ttl: null,
  };
}

/**
 * Dropping empty parts before joining avoids stray spaces: a user with only the first name Ann
 * becomes 'Ann'.
 */
export const fullName = ({ firstName, lastName }: User) => [firstName, lastName].filter(Boolean).join(' ');

function venuePage({ id, username }: { id?: string; username?: string | null }): string {
  return encodeURI(`https://${environment.website}places/${username ? `place/${username}` : id}`);
}
