import { RecordStatus } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { TicketOption, TicketOptionGroup } from 'app/api/models/event-tickets';
import type { ChosenTicketOption } from 'app/api/models/ticket';
import type { TicketType } from 'app/events/ticket-availability';
import { isGone, recordedDates, whenIs } from 'app/shared/event-dates/when-is';

/** An option group with what an attendee takes of it. */
export interface ChosenOptionGroup extends TicketOptionGroup {
  selectedChoice?: TicketOption;
}

/** What the buyer has chosen of one ticket type. */
export interface TicketChoice {
  quantitySelected: number;
  /** The names of those who will come, one for each ticket. */
  userNames: string[];
  /** One entry a ticket, null until its options are chosen; nothing for types without options. */
  userAdditionalOptions?: (ChosenOptionGroup[] | null)[] | null;
  /** The buyer wants more tickets than there are. */
  showSoldOutLimit?: boolean;
}

/** A ticket type as the buyer sees it. */
export type TicketTypeWithChoice = TicketType & TicketChoice;

/** Why the tickets that were chosen can't be had; the first that holds is told. */
export const shortages = ['sold out', 'inactive', 'too many'] as const;
export type Shortage = (typeof shortages)[number];

export const noChoice: TicketChoice = { quantitySelected: 0, userNames: [] };

/** How a type looks that can't be had any more, sold out or not. */
export const withdrawn = { status: RecordStatus.INACTIVE, isSoldOut: false };

/**
 * The types of the event, or of one of its dates. Once that is over, none is on sale; there are none at all when the
 * event has been called off or its sales are switched off.
 */
export function ticketTypes(event: AnyEvent, date?: Occurence | null): TicketType[] {
  const { config, status, variations, occurences } = event;
  if (status === RecordStatus.DELETED || !config?.canBuyTickets) return [];
  const wanted = recordedDates(event).find(({ occurence }) => occurence.id === date?.id);
  const types: TicketType[] = (occurences ? wanted?.occurence.variations : variations)?.items ?? [];
  const when = wanted ?? whenIs(event);
  return when && isGone(when) ? types.map((type) => ({ ...type, ...withdrawn })) : types;
}

/** The groups of which an attendee has to choose something. */
export const groupsToChoose = ({ additionalOptions }: TicketType) =>
  additionalOptions?.filter(({ options }) => options?.length) ?? [];

export function shortageOf(type: TicketType | undefined, wanted: number): Shortage | null {
  if (!wanted) return null;
  if (type?.isSoldOut) return 'sold out';
  if (!type || type.status === RecordStatus.INACTIVE) return 'inactive';
  return type.quantity && ticketsSold(type) + wanted > type.quantity ? 'too many' : null;
}

/** What can still be had of a choice, by what is known of its type now. */
export function possibleChoice(choice: TicketChoice, type: TicketType): TicketChoice {
  const shortage = shortageOf(type, choice.quantitySelected);
  if (shortage && shortage !== 'too many') return noChoice;
  const groups = groupsToChoose(type);
  const userAdditionalOptions = choice.userAdditionalOptions?.map((chosen) => chosen && stillOffered(chosen, groups));
  if (!shortage) return { ...choice, userAdditionalOptions };
  const left = type.quantity! - ticketsSold(type);
  return {
    quantitySelected: left,
    userNames: choice.userNames.slice(0, left),
    userAdditionalOptions: userAdditionalOptions?.slice(0, left),
    showSoldOutLimit: true,
  };
}

/** The groups as they are now, with what an attendee took of them before: options are known by their titles. */
function stillOffered(chosen: ChosenOptionGroup[], groups: TicketOptionGroup[]): ChosenOptionGroup[] {
  return groups.map((group, i) => {
    const before = chosen[i]?.title === group.title ? chosen[i] : chosen.find(({ title }) => title === group.title);
    const taken = before?.selectedChoice;
    return { ...group, selectedChoice: taken && group.options?.find(({ title }) => title === taken.title) };
  });
}

/** Whether an attendee has chosen something of each group. */
export const hasChosenAll = (groups?: ChosenOptionGroup[] | null) =>
  !!groups?.every(({ selectedChoice }) => selectedChoice);

/** The types with the attendees' choices as orders and tickets hold them. */
export function mapAdditionalOptionsFromVariations<T extends Pick<TicketChoice, 'userAdditionalOptions'>>(types: T[]) {
  return types.map((type) => ({
    ...type,
    userAdditionalOptions: type.userAdditionalOptions?.map((groups) => groups?.map(storedOption) ?? null),
  }));
}

function storedOption(group: ChosenOptionGroup): ChosenTicketOption | ChosenOptionGroup {
  const { title, selectedChoice } = group;
  return selectedChoice ? { title, chosenOption: selectedChoice.title } : group;
}

const ticketsSold = ({ amountSoldCounter }: TicketType) => amountSoldCounter ?? 0;
