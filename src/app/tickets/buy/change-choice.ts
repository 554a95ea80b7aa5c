/*
 * Computes the next choice of one ticket type without modifying the given choice. Names and
 * options are parallel lists: index i in both belongs to attendee i, so tickets are added and
 * removed at the end.
 */
import type { TicketType } from 'app/events/ticket-availability';
import {
  type ChosenOptionGroup,
  type TicketChoice,
  type TicketTypeWithChoice,
  groupsToChoose,
  hasChosenAll,
  noChoice,
} from '../ticket-choice';

const mostOfOneType = 9;

export function addTicket(choice: TicketChoice, type: TicketType, buyer: string): TicketChoice {
  const { quantitySelected, userNames, userAdditionalOptions } = choice;
  // Stock is checked before the cap: with 9 left and 9 selected, the sold-out notice is set; with
  // 20 left, the choice comes back unchanged. An unknown stock leaves only the cap.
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

export function applyUserAdditionalOptions(
  choice: TicketChoice,
  attendee: number,
  groups: ChosenOptionGroup[],
): TicketChoice {
  const { userNames, userAdditionalOptions } = choice;
  // Mapping over the names gives one entry per attendee, with null for those who haven't chosen
  // yet, even if no options were stored before.
  return {
    ...choice,
    userAdditionalOptions: userNames.map((_, i) => (i === attendee ? groups : (userAdditionalOptions?.[i] ?? null))),
  };
}

/** Whether an attendee still has to choose an option. */
export const lacksOptions = (type: TicketTypeWithChoice) =>
  groupsToChoose(type).length > 0 && type.userNames.some((_, i) => !hasChosenAll(type.userAdditionalOptions?.[i]));
