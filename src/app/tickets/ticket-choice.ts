import { RecordStatus } from 'app/api/enums/app-enums';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import type { TicketOption, TicketOptionGroup } from 'app/api/models/event-tickets';
import type { ChosenTicketOption } from 'app/api/models/ticket';
import type { TicketType } from 'app/events/ticket-availability';
import { isGone, recordedDates, whenIs } from 'app/shared/event-dates/when-is';

/** An option group with the option that an attendee has chosen. */
export interface ChosenOptionGroup extends TicketOptionGroup {
  selectedChoice?: TicketOption;
}

/** The buyer's choice for one ticket type. */
export interface TicketChoice {
  quantitySelected: number;
  /** The names of the attendees, one per ticket. */
  userNames: string[];
  /** The chosen options: one entry per ticket, null until they are chosen. Not set for types without options. */
  userAdditionalOptions?: (ChosenOptionGroup[] | null)[] | null;
  /** Whether the buyer wants more tickets of this type than are left. */
  showSoldOutLimit?: boolean;
}

/** A ticket type with the buyer's choice. */
export type TicketTypeWithChoice = TicketType & TicketChoice;

/** The reasons why chosen tickets aren't available. If several apply, the user sees the first. */
export const shortages = ['sold out', 'inactive', 'too many'] as const;
export type Shortage = (typeof shortages)[number];

export const noChoice: TicketChoice = { quantitySelected: 0, userNames: [] };

/** The fields that mark a ticket type as no longer available. The form then says so instead of "sold out". */
export const withdrawn = { status: RecordStatus.INACTIVE, isSoldOut: false };

/**
 * The ticket types of an event, or of one occurrence of a repeating event. Once the event or occurrence is over, all
 * types are marked as unavailable. Empty if the event has been cancelled or its ticket sales are switched off.
 */
export function ticketTypes(event: AnyEvent, date?: Occurence | null): TicketType[] {
  const { config, status, variations, occurences } = event;
  if (status === RecordStatus.DELETED || !config?.canBuyTickets) return [];
  const wanted = recordedDates(event).find(({ occurence }) => occurence.id === date?.id);
  const types: TicketType[] = (occurences ? wanted?.occurence.variations : variations)?.items ?? [];
  const when = wanted ?? whenIs(event);
  return when && isGone(when) ? types.map((type) => ({ ...type, ...withdrawn })) : types;
}

/** The option groups in which an attendee has to choose something. */
export const groupsToChoose = ({ additionalOptions }: TicketType) =>
  additionalOptions?.filter(({ options }) => options?.length) ?? [];

export function shortageOf(type: TicketType | undefined, wanted: number): Shortage | null {
  if (!wanted) return null;
  if (type?.isSoldOut) return 'sold out';
  if (!type || type.status === RecordStatus.INACTIVE) return 'inactive';
  return type.quantity && ticketsSold(type) + wanted > type.quantity ? 'too many' : null;
}

/** Reduces a choice to what is still available, according to the current data of its type. */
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

/** Copies an attendee's choices to the current option groups. Leaves out options that are no longer offered. */
function stillOffered(chosen: ChosenOptionGroup[], groups: TicketOptionGroup[]): ChosenOptionGroup[] {
  return groups.map((group, i) => {
    const before = chosen[i]?.title === group.title ? chosen[i] : chosen.find(({ title }) => title === group.title);
    const taken = before?.selectedChoice;
    return { ...group, selectedChoice: taken && group.options?.find(({ title }) => title === taken.title) };
  });
}

/** Whether an attendee has chosen an option in each group. */
export const hasChosenAll = (groups?: ChosenOptionGroup[] | null) =>
  !!groups?.every(({ selectedChoice }) => selectedChoice);

/** Converts the attendees' options to the format in which orders and tickets store them: `{ title, chosenOption }`. */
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
