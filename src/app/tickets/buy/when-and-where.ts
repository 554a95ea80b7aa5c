import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import { translate } from 'app/core/language/texts';
import { dateText } from 'app/core/utils/helpers/date-texts';
import { titleCase } from 'app/core/utils/helpers/text';
import { dateAndHours } from 'app/events/event/event-when';
import { FormatAddressPipe } from 'app/location/directions/format-address.pipe';
import { recordedDates, whenIs } from 'app/shared/event-dates/when-is';

/** The time of an event as text. For a repeating event, pass the chosen occurrence as `date`. */
export function whenText(event: AnyEvent, date?: Occurence | null): string {
  const when = date ? recordedDates(event).find(({ occurence }) => occurence.id === date.id) : whenIs(event);
  return when ? `${dateText(when.start, 'ddd', when.place)} ${dateAndHours(when)}` : '';
}

/** The address of an event, or only its city if the address is secret. */
export function addressText(event: AnyEvent): string {
  if (event.isOnlineEvent) return translate('EVENTS.online');
  const address = new FormatAddressPipe().transform(event);
  return address || `${titleCase(event.city ?? '')} ${translate('EVENTS.secretLocation')}`.trim();
}
