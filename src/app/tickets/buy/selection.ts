import { type Signal, computed, inject, linkedSignal, signal, untracked } from '@angular/core';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { fullName } from 'app/core/utils/helpers/full-name';
import type { LoadedEvent } from 'app/events/loaded-event';
import { type TicketType, isSoldOut } from 'app/events/ticket-availability';
import { type RecordedDate, isGone, recordedDates } from 'app/shared/event-dates/when-is';
import { injectUnsent } from 'app/shared/unsent';
import { choiceSubject } from '../kept-choice';
import {
  type TicketChoice,
  type TicketTypeWithChoice,
  groupsToChoose,
  noChoice,
  possibleChoice,
  ticketTypes,
  withdrawn,
} from '../ticket-choice';
import { addTicket, applyUserAdditionalOptions, removeTicket } from './change-choice';
import type { Discount } from './coupon';

/**
 * The buyer's choices by ticket type id. After a change to another occurrence of the event, the choices for the
 * previous occurrence are kept, in case the buyer returns to it.
 */
type Choices = Partial<Record<string, TicketChoice>>;

/** A saved choice of tickets that the buyer hasn't ordered yet. `date` is the id of the chosen occurrence. */
interface Unfinished {
  date?: string;
  choices?: Choices;
  discount?: Discount;
  /** The value of `linkedStart` when the choice was saved. */
  start?: number;
}

/**
 * Manages the buyer's choice of tickets. When the form's copy of the event is updated, tickets that are no longer
 * available are removed from the choice. `linkedStart` is the start of the occurrence in a friend's link, in
 * milliseconds since 1970.
 */
export function injectSelection(event: Signal<AnyEvent>, linkedStart: () => number | undefined = () => undefined) {
  const feedback = inject(FeedbackService);
  const store = inject(StoreService);
  const user = slot(store.object$('currentUser'));
  const unsent = injectUnsent();
  // A saved choice is restored for one day only: the buyer wouldn't expect an older one.
  const unfinished = computed(() => unsent.of<Unfinished>(choiceSubject(event().id), {}, 1));

  /** The complete event; null until it is loaded. */
  const shown = signal<LoadedEvent | null>(null);

  const dates = computed(() => recordedDates(shown() ?? {}));
  /**
   * Whether to select an occurrence because a friend's link leads to it. False if the buyer has chosen tickets since
   * opening the link: the form then selects the occurrence of the saved choice.
   */
  const isInvitation = ({ start }: RecordedDate) =>
    start.getTime() === linkedStart() && untracked(unfinished()).start !== linkedStart();
  /**
   * The selected occurrence. At first, this is the one in a friend's link, else the one of the saved choice, else the
   * current or next one. Null if the event has no occurrence to select.
   */
  const date = linkedSignal<RecordedDate[], RecordedDate | null>({
    source: dates,
    computation: (fresh, before) =>
      fresh.find(({ occurence }) => occurence.id === before?.value?.occurence.id) ??
      fresh.find((other) => isInvitation(other) && !isGone(other)) ??
      fresh.find((other) => other.occurence.id === untracked(unfinished()).date && !isGone(other)) ??
      fresh.find((other) => !isGone(other)) ??
      null,
  });
  const selectedOccurence = computed(() => date()?.occurence ?? null);

  const types = linkedSignal<{ event: LoadedEvent | null; date: Occurence | null }, TicketType[]>({
    source: () => ({ event: shown(), date: selectedOccurence() }),
    computation: (now, before) => {
      const fresh = now.event ? ticketTypes(now.event, now.date) : [];
      const isSame = before?.source.event && before.source.date?.id === now.date?.id;
      return isSame ? refreshedTypes(before.value, fresh, !!now.date) : fresh;
    },
  });

  const choices = linkedSignal<TicketType[], Choices>({
    source: types,
    computation: (fresh, before) => possibleChoices(before?.value ?? untracked(unfinished()).choices ?? {}, fresh),
  });

  const discount = linkedSignal<Discount>(() => untracked(unfinished()).discount ?? { typed: '' });

  /** When the buyer has last changed the choice, or has opened the form. In milliseconds since 1970. */
  let changedAt = Date.now();

  const choiceOf = ({ id }: TicketType) => choices()[id!] ?? noChoice;

  const variations = computed<TicketTypeWithChoice[]>(() => types().map((type) => ({ ...type, ...choiceOf(type) })));

  function choose({ id }: TicketType, choice: TicketChoice): void {
    changedAt = Date.now();
    choices.update((all) => ({ ...all, [id!]: choice }));
    saveChoice();
  }

  /** Saves the choice until the tickets are ordered, so that a reopened form can restore it. */
  function saveChoice(): void {
    unfinished().set({
      date: selectedOccurence()?.id,
      choices: choices(),
      // Don't restore a code that was refused.
      discount: discount().coupon === null ? undefined : discount(),
      start: linkedStart(),
    });
  }

  async function openAdditionalOptions(type: TicketType, attendee: number): Promise<void> {
    const groups = groupsToChoose(type);
    if (!groups.length) return;
    const additionalOptions = choiceOf(type).userAdditionalOptions?.[attendee] ?? groups;
    const answer = await feedback.openModal(
      'zelk-additional-options-select',
      { variationName: type.title ?? '', additionalOptions },
      'auto-height ios-slide-modal',
    );
    if (answer) choose(type, applyUserAdditionalOptions(choiceOf(type), attendee, answer));
  }

  return {
    shown: shown.asReadonly(),
    show: shown.set,
    currency: computed(() => shown()?.publisher?.currency),
    /** All occurrences of a repeating event. */
    dates,
    date: date.asReadonly(),
    selectedOccurence,
    /** Whether the selected occurrence is sold out, but another occurrence isn't. */
    needsOtherDate: computed(
      () =>
        isSoldOut(selectedOccurence() ?? {}) && dates().some((other) => !isGone(other) && !isSoldOut(other.occurence)),
    ),
    /** All ticket types in the form, chosen or not. */
    variations,
    chosen: computed(() => variations().filter(({ quantitySelected }) => quantitySelected)),

    selectOccurence(other: RecordedDate): void {
      if (other.occurence.id !== selectedOccurence()?.id) changedAt = Date.now();
      date.set(other);
    },
    incrementQuantity(type: TicketType): void {
      const before = choiceOf(type);
      const choice = addTicket(before, type, fullName(user() ?? {}));
      choose(type, choice);
      if (choice.quantitySelected > before.quantitySelected) void openAdditionalOptions(type, before.quantitySelected);
    },
    decrementQuantity: (type: TicketType) => choose(type, removeTicket(choiceOf(type))),
    renameAttendees: (type: TicketType, userNames: string[]) => choose(type, { ...choiceOf(type), userNames }),
    openAdditionalOptions,
    /** Whether the buyer has changed the choice, or has opened the form, since a time in milliseconds since 1970. */
    hasChangedSince: (time: number) => changedAt > time,
    /** The discount code, which is saved together with the chosen tickets. */
    discount: discount.asReadonly(),
    setDiscount(changed: Discount): void {
      discount.set(changed);
      // The check of a code may end after the tickets were ordered. Don't save their choice again then.
      if (unfinished()().choices) saveChoice();
    },
    /**
     * Saves the choice again after a failed order, because sending the order deleted the saved choice. Does nothing if
     * the buyer has saved a new choice since.
     */
    restore(): void {
      if (!unfinished()().choices) saveChoice();
    },
    forget: () => unfinished().set({}),
  };
}

/**
 * Updates the ticket types in the form after the event was reloaded. A type that is no longer sold stays visible as
 * unavailable. New types are added only for an occurrence of a repeating event (`isDate`).
 */
function refreshedTypes(shown: TicketType[], fresh: TicketType[], isDate: boolean): TicketType[] {
  const kept = shown.map((type) => ({ ...type, ...(fresh.find(({ id }) => id === type.id) ?? withdrawn) }));
  if (!isDate) return kept;
  return fresh.length ? [...kept, ...fresh.filter(({ id }) => !shown.some((type) => type.id === id))] : [];
}

function possibleChoices(choices: Choices, types: TicketType[]): Choices {
  const cut = types.map((type) => [type.id, possibleChoice(choices[type.id!] ?? noChoice, type)]);
  return { ...choices, ...Object.fromEntries(cut) };
}
