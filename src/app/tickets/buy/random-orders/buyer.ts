import { type Choice, days, textOf } from './choice';
import type { Decisions } from './decisions';
import type { Order, Outside } from './outside';
import type { Phone } from './phone';

const onItsWay = ['Your payment has gone through.', 'We are still processing your tickets'];
const ready = "You've got tickets!";
const notCharged = 'You have not been charged';
const areEarlier = 'These are the tickets of your earlier order.';
/** The beginnings of the notices after which the buyer may prefer other tickets. */
const setbacks = ['We could not find out', 'Your payment was not', notCharged, 'Please try again'];

/**
 * Simulates a buyer who wants some tickets, perhaps more of them later, who may change their mind after a failure, and
 * who believes all messages of the app.
 */
export class Buyer {
  /** The number of orders that the buyer wants. */
  wanted = 1;
  /** The orders that the buyer knows to be paid or claimed. */
  private readonly known = new Set<Order>();
  /** The number of messages about new tickets that the buyer has read. */
  ticketsRead = 0;
  /**
   * The ids of payments for which the buyer has chosen to pay again instead of waiting. These payments may bring more
   * tickets than wanted.
   */
  readonly paidAgain = new Set<string>();
  /** The tickets that the buyer wants now. */
  private wish: Choice;
  private wishes = 0;
  /** The tickets that are chosen in the open form. */
  private chosen = '';
  /** When the buyer has last changed the choice in a form. */
  private choseAt = 0;
  private openedAt = 0;
  /** The choice with which the buyer has gone on to the payment. */
  private ordered = '';
  /** The messages that the buyer has read in the open form. */
  private readonly read = new Set<string>();
  /** The orders whose tickets a form has shown. */
  private readonly seen = new Set<Order>();
  private taps = 0;
  private timesAsked = 0;
  private opensFormAt = 0;
  /** The time until which the buyer waits before tapping another button. */
  private patientUntil = 0;

  constructor(
    private readonly phone: Phone,
    private readonly outside: Outside,
    private readonly decisions: Decisions,
    private readonly tell: (news: string) => void,
  ) {
    this.wish = this.nextWish();
  }

  get isContent(): boolean {
    return this.known.size >= this.wanted;
  }

  look(): void {
    if (this.phone.isHidden) return;
    for (const notice of this.phone.notices.splice(0)) {
      const orders =
        notice === ready ? this.readOfTickets() : this.outside.orders().filter(({ id }) => notice.includes(id));
      for (const order of orders) this.hearOf(order);
      const isNeedless = notice === notCharged && !this.outside.payments.some(({ mayAsk }) => mayAsk);
      if (isNeedless) throw new Error('reads of a charge that they never expected');
      if (setbacks.some((text) => notice.startsWith(text))) this.mayChangeMind();
    }
    this.lookAtChoice();
    const text = this.text();
    for (const news of [...onItsWay, ready]) {
      if (!text.includes(news) || this.read.has(news)) continue;
      this.read.add(news);
      this.tell(`the form: ${news}`);
      this.hearOf(this.orderShown(news === ready ? this.readOfTickets() : this.outside.orders(), text));
    }
  }

  /** Takes the buyer's next step. */
  act(step: string): void {
    const { phone } = this;
    if (phone.isHidden) return;
    if (phone.question) return this.answer(step);
    if (!phone.form) return this.isContent || this.opensFormAt > Date.now() ? undefined : this.openForm();
    if (this.read.has(ready) || this.read.has(onItsWay[1])) return this.close();
    const back = this.button('.way-back ion-button');
    const get = this.button('ion-footer ion-button');
    if (this.isContent) return (get ?? back) ? this.close() : undefined;
    if (back) {
      if (this.ordered !== textOf(this.wish)) return this.tap(back, 'Back to details');
      const sheet = this.button('.button-footer ion-button');
      const pay = this.decisions.happens(`${step}: takes the sheet`, 0.2)
        ? sheet
        : (this.button('li ion-button') ?? sheet);
      return pay ? this.tap(pay, 'Pay') : undefined;
    }
    const change = this.nextChange();
    if (change) return this.choose(change);
    if (!get) return;
    this.ordered = textOf(this.wish);
    this.tap(get, 'Get tickets');
  }

  close(): void {
    if (this.phone.isHidden || !this.phone.form) return;
    this.tell('closes the form');
    void this.phone.closeForm();
  }

  private openForm(): void {
    this.tell('opens the form');
    this.patientUntil = 0;
    this.openedAt = Date.now();
    this.chosen = '';
    this.read.clear();
    this.phone.openForm();
  }

  /** The button that brings the form's choice closer to the wanted tickets. Null if they are chosen. */
  private nextChange(): HTMLElement | null {
    const { day, seats } = this.wish;
    const row = this.button('date-row > button');
    if (row && !row.textContent.includes(day!)) return this.button(`[aria-label="${day}"]`) ?? row;
    if (this.button('zelk-calendar-picker')) return row;
    const chosen = this.seats();
    return chosen === seats ? null : this.button(`[aria-label^="One ${chosen < seats ? 'more' : 'less'}"]`);
  }

  private choose(button: HTMLElement): void {
    if (isInert(button)) return;
    button.click();
    if (button.ariaLabel) this.choseAt = Date.now();
  }

  private tap(button: HTMLIonButtonElement, name: string): void {
    if (button.disabled || this.patientUntil > Date.now()) return;
    this.patientUntil = Date.now() + 5000;
    this.tell(`taps "${name}" (${this.chosen})`);
    button.click();
    if (this.decisions.happens(`taps twice: ${name} ${++this.taps}`, 0.2)) button.click();
  }

  private answer(step: string): void {
    const { text, answer } = this.phone.question!;
    this.patientUntil = 0;
    // From the fourth time that the app asks whether to pay again, the buyer always agrees, so that the simulation
    // comes to an end.
    const isYes = this.timesAsked++ > 2 || this.decisions.happens(`${step}: pays again`, 0.4);
    if (!isYes) this.opensFormAt = Date.now() + 30_000;
    this.tell(`answers "${isYes ? 'Pay again' : 'Wait'}"`);
    const [id] = /pi_\d+/.exec(text) ?? [];
    if (this.outside.payments.some((payment) => payment.id === id && !payment.mayAsk)) {
      throw new Error('is asked about a payment that they never made');
    }
    if (isYes && !this.isContent && id) this.paidAgain.add(id);
    answer(isYes);
  }

  private nextWish(): Choice {
    const name = `wish ${++this.wishes}`;
    const seats = this.decisions.pick(`${name}: seats`, 0.5, 1, 2, 3);
    const day = this.outside.isRepeating ? this.decisions.pick(`${name}: day`, 0.5, ...days) : undefined;
    return { seats, day };
  }

  private mayChangeMind(): void {
    if (this.isContent || !this.decisions.happens(`changes their mind ${this.wishes}`, 0.4)) return;
    this.wish = this.nextWish();
    this.tell(`now wants ${textOf(this.wish)}`);
  }

  private hearOf(order: Order): void {
    if (this.known.has(order)) return;
    this.known.add(order);
    if (this.wanted > 1 || !this.decisions.happens('wants more tickets', 0.5)) return;
    this.wanted = 2;
    this.wish = this.nextWish();
  }

  /** Counts a message about new tickets, and returns the orders whose tickets are in the buyer's list. */
  private readOfTickets(): Order[] {
    const orders = this.outside.withTickets();
    if (++this.ticketsRead > orders.length) throw new Error('reads of tickets that were never paid');
    return orders;
  }

  /** Reads which tickets are chosen in the form. A new form must not offer tickets again that the buyer has got. */
  private lookAtChoice(): void {
    if (!this.phone.form?.modal.presented || !this.button('ticket-type')) return;
    const isFirstLook = !this.chosen;
    const row = this.button('date-row > button')?.textContent ?? '';
    const seats = this.seats();
    this.chosen = textOf({ seats, day: days.find((day) => row.includes(day)) });
    const orders = this.outside.orders();
    const hasAll = orders.length > 0 && this.ticketsRead === orders.length;
    if (isFirstLook && seats && hasAll && orders.every(({ orderedAt }) => orderedAt > this.choseAt)) {
      throw new Error('is offered again what was bought');
    }
  }

  /** Finds the order whose outcome the form shows. The form must say if it isn't for the tickets chosen last. */
  private orderShown(orders: Order[], text: string): Order {
    const isEarlier = text.includes(areEarlier);
    const changedAt = Math.max(this.choseAt, this.openedAt);
    const order = orders.findLast((one) =>
      isEarlier ? one.orderedAt < changedAt : textOf(one.choice) === this.chosen && !this.seen.has(one),
    );
    if (!order) throw new Error(isEarlier ? 'reads of an earlier order' : `chose ${this.chosen}, got others`);
    if (text.includes(ready)) this.seen.add(order);
    return order;
  }

  private seats(): number {
    return Number(this.button('ticket-type output')?.textContent) || 0;
  }

  private text(): string {
    const { form } = this.phone;
    return form?.modal.presented ? form.modal.textContent.replace(/\s+/g, ' ') : '';
  }

  private button(selector: string): HTMLIonButtonElement | null {
    return this.phone.form!.modal.querySelector(selector);
  }
}

/** Whether the element ignores taps. jsdom keeps `inert` only as a property, so a selector doesn't find it. */
const isInert = (element: HTMLElement | null): boolean =>
  !!element && (element.inert || isInert(element.parentElement));
