import type { Occurence } from 'app/api/models/event';
import type { TicketType } from 'app/events/ticket-availability';
import { type ChosenOptionGroup, type TicketChoice, groupsToChoose, noChoice, possibleChoice } from '../ticket-choice';

/** What is chosen, by the id of its ticket type. Choices for other dates wait until their date is on view again. */
export type Choices = Partial<Record<string, TicketChoice>>;

const mostOfOneType = 9;

export function firstDate(dates: Occurence[]): Occurence | null {
  const now = new Date();
  return dates.find(({ startDate }) => new Date(startDate!) >= now) ?? dates[0] ?? null;
}

/** The types on view with fresh numbers; none goes while the buyer looks at it. Dates also get new ones. */
export function refreshedTypes(shown: TicketType[], fresh: TicketType[], isDate: boolean): TicketType[] {
  const kept = shown.map((type) => ({ ...type, ...fresh.find(({ id }) => id === type.id) }));
  if (!isDate) return kept;
  return fresh.length ? [...kept, ...fresh.filter(({ id }) => !shown.some((type) => type.id === id))] : [];
}

export function possibleChoices(choices: Choices, types: TicketType[]): Choices {
  const cut = types.map((type) => [type.id, possibleChoice(choices[type.id!] ?? noChoice, type)]);
  return { ...choices, ...Object.fromEntries(cut) };
}

export function addTicket(choice: TicketChoice, type: TicketType, buyer: string): TicketChoice {
  const { quantitySelected, userNames, userAdditionalOptions } = choice;
  if (quantitySelected >= (type.ticketAvailableRemaining ?? Infinity)) return { ...choice, showSoldOutLimit: true };
  if (quantitySelected >= mostOfOneType) return choice;
  return {
    quantitySelected: quantitySelected + 1,
    userNames: [...userNames, quantitySelected ? '' : buyer],
    userAdditionalOptions: groupsToChoose(type).length ? [...(userAdditionalOptions ?? []), null] : null,
  };
}

export function removeTicket({ quantitySelected, userNames, userAdditionalOptions }: TicketChoice): TicketChoice {
  if (quantitySelected < 2) return noChoice;
  return {
    quantitySelected: quantitySelected - 1,
    userNames: userNames.slice(0, -1),
    userAdditionalOptions: userAdditionalOptions?.slice(0, quantitySelected - 1),
  };
}

export function chooseOptions(choice: TicketChoice, attendee: number, groups: ChosenOptionGroup[]): TicketChoice {
  const { userNames, userAdditionalOptions } = choice;
  return {
    ...choice,
    userAdditionalOptions: userNames.map((_, i) => (i === attendee ? groups : (userAdditionalOptions?.[i] ?? null))),
  };
}

/** Whether an attendee still has to choose something. */
export const lacksOptions = (type: TicketType & TicketChoice) =>
  groupsToChoose(type).length > 0 && type.userNames.some((_, i) => !type.userAdditionalOptions?.[i]);
