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

/** What is chosen, by the id of its ticket type. Choices for other dates wait until their date is on view again. */
type Choices = Partial<Record<string, TicketChoice>>;

/** What was chosen when something closed the form, and for which date. */
interface Unfinished {
  date?: string;
  choices?: Choices;
  /** As `linkedStart` was then. */
  start?: number;
}

/**
 * What the buyer chooses of an event's tickets. The form has its own copy of the event: fresh numbers cut the choice.
 * `linkedStart` is the date that a friend's link names, in milliseconds.
 */
export function injectSelection(event: Signal<AnyEvent>, linkedStart: () => number | undefined = () => undefined) {
  const feedback = inject(FeedbackService);
  const store = inject(StoreService);
  const user = slot(store.object$('currentUser'));
  const unsent = injectUnsent();
  // Nobody expects a purchase to begin with the tickets of last week.
  const unfinished = computed(() => unsent.of<Unfinished>(choiceSubject(event().id), {}, 1));

  /** The whole record of the event; null until it has come. */
  const shown = signal<LoadedEvent | null>(null);

  const dates = computed(() => recordedDates(shown() ?? {}));
  /** Whoever has chosen something since they followed the link goes on with that. */
  const isInvitation = ({ start }: RecordedDate) =>
    start.getTime() === linkedStart() && untracked(unfinished()).start !== linkedStart();
  /** At first the one of a link, of an unfinished choice, the one that is on, or else the next one; null when none is to come. */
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

  const choiceOf = ({ id }: TicketType) => choices()[id!] ?? noChoice;

  const variations = computed<TicketTypeWithChoice[]>(() => types().map((type) => ({ ...type, ...choiceOf(type) })));

  function choose({ id }: TicketType, choice: TicketChoice): void {
    choices.update((all) => ({ ...all, [id!]: choice }));
    saveChoice();
  }

  /** Until it is ordered, the choice is there again when the form opens anew. */
  function saveChoice(): void {
    unfinished().set({ date: selectedOccurence()?.id, choices: choices(), start: linkedStart() });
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
    /** All dates of a repeating event. */
    dates,
    date: date.asReadonly(),
    selectedOccurence,
    /** The chosen date is sold out, though others aren't. */
    needsOtherDate: computed(
      () =>
        isSoldOut(selectedOccurence() ?? {}) && dates().some((other) => !isGone(other) && !isSoldOut(other.occurence)),
    ),
    /** The types on view, chosen or not. */
    variations,
    chosen: computed(() => variations().filter(({ quantitySelected }) => quantitySelected)),

    selectOccurence: date.set,
    incrementQuantity(type: TicketType): void {
      const before = choiceOf(type);
      const choice = addTicket(before, type, fullName(user() ?? {}));
      choose(type, choice);
      if (choice.quantitySelected > before.quantitySelected) void openAdditionalOptions(type, before.quantitySelected);
    },
    decrementQuantity: (type: TicketType) => choose(type, removeTicket(choiceOf(type))),
    renameAttendees: (type: TicketType, userNames: string[]) => choose(type, { ...choiceOf(type), userNames }),
    openAdditionalOptions,
    /** For an order that has come to nothing. What the buyer has chosen since stays. */
    restore(): void {
      if (!unfinished()().choices) saveChoice();
    },
    forget: () => unfinished().set({}),
  };
}

/**
 * The types on view with fresh numbers. None goes while the buyer looks at it, also when it can't be had any more; for
 * a date, new ones are added.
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
