import type { Decisions } from './decisions';
import type { Outside } from './outside';
import type { Phone } from './phone';

const onItsWay = ['Your payment has gone through.', 'We are still processing your tickets'];
const ready = "You've got tickets!";
const areYours = 'The tickets that you chose before are yours after all. Look at them before you take more.';

/** Simulates a buyer who wants one seat, perhaps another one later, and who believes all messages of the app. */
export class Buyer {
  /**
   * `wanted` is the number of seats that the buyer wants. `known` is the number of seats that, as far as the buyer
   * knows, are paid or claimed.
   */
  wanted = 1;
  known = 0;
  /** The number of `known` seats for which the buyer is still waiting for tickets. */
  private onTheirWay = 0;
  /** The number of messages about new tickets that the buyer has read. */
  ticketsRead = 0;
  /**
   * The ids of payments for which the buyer has chosen to pay again instead of waiting. These payments may bring more
   * seats than wanted.
   */
  readonly paidAgain = new Set<string>();
  /** The messages that the buyer has read in the open form. */
  private readonly read = new Set<string>();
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
  ) {}

  get isContent(): boolean {
    return this.known >= this.wanted;
  }

  look(): void {
    if (this.phone.isHidden) return;
    for (const notice of this.phone.notices.splice(0)) {
      if (notice === ready || notice === areYours) this.readOfTickets();
      else if (onItsWay.includes(notice) && !this.onTheirWay) this.hear(true);
    }
    const text = this.text();
    for (const news of [...onItsWay, ready]) {
      if (!text.includes(news) || this.read.has(news)) continue;
      const hasHeard = this.read.size > 0;
      this.read.add(news);
      this.tell(`the form: ${news}`);
      if (news === ready) this.readOfTickets(!hasHeard);
      else if (!hasHeard) this.hear(true);
    }
  }

  /** Takes the buyer's next step. */
  act(step: string): void {
    const { phone } = this;
    if (phone.isHidden) return;
    if (phone.question) return this.answer(step);
    if (!phone.form) return this.isContent || this.opensFormAt > Date.now() ? undefined : this.openForm();
    if (this.read.has(ready) || this.read.has(onItsWay[1])) return this.close();
    const next = this.button('[aria-label^="One more"]');
    if (next && !phone.form.modal.querySelector('ion-footer')) return next.click();
    const get = this.button('ion-footer ion-button');
    const sheet = this.button('.button-footer ion-button');
    const pay = this.decisions.happens(`${step}: takes the sheet`, 0.2)
      ? sheet
      : (this.button('li ion-button') ?? sheet);
    if (get && !this.isContent) this.tap(get, 'Get tickets');
    else if (pay && !this.isContent) this.tap(pay, 'Pay');
    else if (get ?? pay) this.close();
  }

  close(): void {
    if (this.phone.isHidden || !this.phone.form) return;
    this.tell('closes the form');
    void this.phone.closeForm();
  }

  private openForm(): void {
    this.tell('opens the form');
    this.patientUntil = 0;
    this.read.clear();
    this.phone.openForm();
  }

  private tap(button: HTMLIonButtonElement, name: string): void {
    if (button.disabled || this.patientUntil > Date.now()) return;
    this.patientUntil = Date.now() + 5000;
    this.tell(`taps "${name}"`);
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
    if (isYes && !this.isContent && id) this.paidAgain.add(id);
    answer(isYes);
  }

  /** Counts a seat that the buyer knows to be paid or claimed. */
  private hear(isOnItsWay: boolean): void {
    this.known++;
    if (isOnItsWay) this.onTheirWay++;
    if (this.decisions.happens('wants another seat', 0.5)) this.wanted = 2;
  }

  /**
   * Counts a message about new tickets. If the buyer learns only from this message that the seat is paid or claimed
   * (`isNewSeat`), also counts the seat.
   */
  private readOfTickets(isNewSeat = !this.onTheirWay): void {
    this.ticketsRead++;
    if (isNewSeat) this.hear(false);
    else this.onTheirWay--;
    if (this.ticketsRead > this.outside.ticketsMade()) throw new Error('reads of tickets that were never paid');
  }

  private text(): string {
    const { form } = this.phone;
    return form?.modal.presented ? form.modal.textContent.replace(/\s+/g, ' ') : '';
  }

  private button(selector: string): HTMLIonButtonElement | null {
    return this.phone.form!.modal.querySelector(selector);
  }
}
