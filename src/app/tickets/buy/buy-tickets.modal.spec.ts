/*
 * Checks the form for buying tickets, from the choice through the payment or the free claim to the
 * outcome. The form, its payment step and the store are real, while the services that would reach
 * a server or open a dialog are fakes. Tests click the form's buttons and emit the payment step's
 * outputs by hand, then look at the text, the steps shown and the calls to the fakes. The fakes
 * are shared by all tests, so each test starts from the defaults in `beforeEach` and sets its own
 * answers before the click that needs them.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { By } from '@angular/platform-browser';
import type { AnyEvent } from 'app/api/models/any-event';
import type { Occurence } from 'app/api/models/event';
import { preferences } from 'app/core/device/preferences';
import { setIcons } from 'app/core/icons';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { SharedItem } from 'app/core/utils/share-link';
import { ShareService } from 'app/core/utils/share.service';
import { EventService } from 'app/events/event.service';
import type { TicketType } from 'app/events/ticket-availability';
import { LateTicketsService, type Order } from '../payment/late-tickets.service';
import { PaymentStep } from '../payment/payment-step.component';
import { StripeService } from '../payment/stripe.service';
import type { Step } from '../payment/next-step';
import type { TriedPayment } from '../payment/tried-payment';
import { TriedPaymentsService } from '../payment/tried-payments.service';
import { TicketService } from '../ticket.service';
import { BuyTicketsComponent } from './buy-tickets.modal';

/**
 * Tells whether the outcome treats an order as an earlier one. Orders kept at time 0 or a minute
 * ago get this sentence, and orders kept at the moment of buying don't.
 */
const ofEarlierOrder = 'These are the tickets of your earlier order.';

describe('BuyTicketsComponent', () => {
  let fixture: ComponentFixture<BuyTicketsComponent>;
  const tickets = {
    checkTicketAvailability: vi.fn<TicketService['checkTicketAvailability']>(),
    getEventTicketInfo: vi.fn(),
    checkNewTicketsAdded: vi.fn(),
    createFreeTickets: vi.fn(),
    searchCoupons: vi.fn(),
  };
  // Plain functions, so resetting the mocks doesn't touch them. The customer never arrives, which
  // leaves whatever waits for it pending, so the tests emit `prepared` and `paymentCompletion`
  // themselves.
  const stripe = {
    createCustomer: () => new Promise(() => undefined),
    paymentIntent: () => ({ id: 'pi_1' }),
  };
  // The amount is in cents: 84_270 appears as R842.70 in the question about paying again.
  const pi1: TriedPayment = {
    id: 'pi_1',
    eventId: 'jazz',
    amount: 84_270,
    // Today, even if the tests run past midnight.
    get keptAt() {
      // `setHours` returns the timestamp in milliseconds, for 20:15 local time. A spread such as
      // `{ ...pi1 }` runs the getter once and copies a plain number.
      return new Date().setHours(20, 15);
    },
  };
  const tried = {
    lastFor: vi.fn<TriedPaymentsService['lastFor']>(),
    find: vi.fn<TriedPaymentsService['find']>(),
    note: vi.fn(),
    payAgain: vi.fn(),
  };
  // An open form adds its callback to `forms` and removes it when it is destroyed. The set isn't a
  // mock, so a callback left behind would also be called in later tests.
  const late = {
    forms: new Set<(order: Order) => unknown>(),
    goOn: vi.fn(),
    checkOrder: vi.fn<LateTicketsService['checkOrder']>(),
    announce: vi.fn<LateTicketsService['announce']>(),
  };
  const showToast = vi.fn();
  const showAlert = vi.fn<(title: string, message: string) => Promise<void>>();
  const openModal = vi.fn();
  const shareItem = vi.fn<(kind: string, item: SharedItem) => void>();
  const presentYesNoAlert = vi.fn<(title: string, message: string) => Promise<boolean>>();

  const config = { canBuyTickets: true };
  const publisher = { currency: { code: 'ZAR', symbol: 'R' }, stripeConnectId: 'acct_bar' };
  const event = { id: 'jazz', config, publisherId: 'bar', publisher };
  const element = () => fixture.nativeElement as HTMLElement;
  const footerButton = () => element().querySelector<HTMLIonButtonElement>('ion-footer ion-button')!;

  // `tickets` holds details of the event here and hides the mock of the same name. The store gets
  // the loaded event, whereas the input gets the card that was tapped. They are the same event
  // unless a test passes different details for one of them. The store is filled first, so that the
  // form finds the user and the event when it is created.
  async function show(tickets: AnyEvent, card: AnyEvent = {}): Promise<void> {
    const store = TestBed.inject(StoreService);
    store.setKey('authenticated', true);
    store.setObject('currentUser', { id: 'ann' });
    store.setObject('currentEvent', { ...event, ...tickets });
    fixture = TestBed.createComponent(BuyTicketsComponent);
    fixture.componentRef.setInput('event', { ...event, ...card });
    await fixture.whenStable();
  }

  // Takes the first matching button, so it adds one ticket of the first type in the list.
  async function choose(): Promise<void> {
    element().querySelector<HTMLElement>('[aria-label^="One more"]')!.click();
    await fixture.whenStable();
  }

  // Opens the form for an event with a single ticket type and chooses one ticket, so the footer
  // button is the next thing to tap.
  async function open(type: TicketType, details: AnyEvent = {}): Promise<void> {
    await show({ ...details, variations: { items: [{ id: 'seat', ...type }], nextToken: null } });
    await choose();
  }

  beforeAll(setIcons);

  beforeEach(() => {
    // Has to come before the defaults below, because it removes implementations as well as
    // recorded calls. By default the tickets are available, the event is unchanged and there are
    // no earlier payments. Mocks without a default return undefined.
    vi.resetAllMocks();
    tickets.checkTicketAvailability.mockImplementation(async (fresh) => ({ isAvailable: true, fresh }));
    tried.lastFor.mockResolvedValue([]);
    tried.find.mockReturnValue(pi1);
    // Passes the order on to the open forms, which is how a form learns that its tickets have
    // arrived. Without this the tests would never reach the outcome by way of `announce`.
    late.announce.mockImplementation(async (order) => {
      for (const show of late.forms) show(order);
    });
    TestBed.configureTestingModule({
      providers: [
        {
          provide: FeedbackService,
          useValue: { showToast, clearToast: vi.fn(), showAlert, openModal, presentYesNoAlert },
        },
        { provide: LateTicketsService, useValue: late },
        { provide: ShareService, useValue: { shareItem } },
        { provide: StripeService, useValue: stripe },
        { provide: TicketService, useValue: tickets },
        { provide: TriedPaymentsService, useValue: tried },
      ],
    });
  });

  // Claims are kept in the preferences, so one left behind would be found as an earlier order by
  // the next test.
  afterEach(() => preferences.clear());

  it('announces the tickets even if the form is closed before they arrive', async () => {
    await open({ price: 10 });
    footerButton().click();
    await fixture.whenStable();
    // A placeholder until the promise on the next line is created. Its executor runs at once and
    // puts the real `resolve` here.
    let answer = (_tickets: object) => {};
    tickets.checkNewTicketsAdded.mockReturnValue(new Promise((resolve) => (answer = resolve)));
    const step = fixture.debugElement.query(By.directive(PaymentStep)).componentInstance as PaymentStep;
    step.paymentCompletion.emit('pi_1');
    await fixture.whenStable();
    expect(element().textContent).toContain('Your payment has gone through.');

    // The form is closed first and the tickets arrive afterwards. The timeout then lets the
    // waiting promise callbacks run, as there is no fixture left to wait for.
    fixture.destroy();
    answer({ items: [{}] });
    await new Promise((done) => setTimeout(done));
    expect(late.announce.mock.calls).toEqual([[pi1, [{}]]]);
    expect(late.forms.size).toBe(0);
  });

  it('waits for the tickets of an earlier payment with a lost response, instead of selling others', async () => {
    tried.find.mockReturnValue({ ...pi1, keptAt: 0 });
    await open({ price: 10 });
    // Forgets the calls made while the form was opening but keeps the default answer, so that the
    // last expectation is about the tap alone.
    tickets.checkTicketAvailability.mockClear();
    tried.lastFor.mockResolvedValue([pi1]);
    late.checkOrder.mockResolvedValue('paid');
    // The tickets never arrive, which holds the form at the message that it shows while waiting.
    tickets.checkNewTicketsAdded.mockReturnValue(new Promise(() => undefined));
    footerButton().click();
    await fixture.whenStable();
    expect(element().textContent).toContain('Your payment has gone through.');
    expect(tickets.checkNewTicketsAdded).toHaveBeenCalledExactlyOnceWith('pi_1');
    expect(element().textContent).toContain(ofEarlierOrder);
    expect(tickets.checkTicketAvailability).not.toHaveBeenCalled();
  });

  // The step "end" means that the earlier claim has its tickets, and "unknown" that nobody could
  // tell. If it is unknown, a free order stays at the choice, since claiming again might be
  // needless, while a paid order goes on to the payment.
  it.each<[price: number, step: Step, shown: string]>([
    [0, 'end', 'the claimed tickets'],
    [10, 'end', 'the claimed tickets'],
    [0, 'unknown', 'the choice'],
    [10, 'unknown', 'the payment'],
  ])('shows tickets that were claimed earlier: price %i, step "%s", shows %s', async (price, step, shown) => {
    const claim = { id: 'ann,na,jazz,2026', eventId: 'jazz', createdAt: '2026', keptAt: Date.now() - 60_000 };
    await open({ price });
    // Stored after the form has opened, so it is the tap that has to find it. The key is the
    // prefix followed by the id of the claim.
    await preferences.setJson(`zelk-claim ${claim.id}`, claim);
    late.checkOrder.mockImplementation(async (order) => {
      expect(order).toMatchObject(claim);
      // The tickets are announced before the step is returned. The form shows them because of the
      // announcement, and "end" tells it that nothing is left to do.
      if (step === 'end') await late.announce(order, []);
      return step;
    });
    tickets.checkTicketAvailability.mockClear();
    footerButton().click();
    await fixture.whenStable();
    const isFound = step === 'end';
    // A claim that was found ends the tap before the availability is checked. Otherwise there is
    // exactly one check.
    expect(tickets.checkTicketAvailability).toHaveBeenCalledTimes(isFound ? 0 : 1);
    expect(element().textContent!.includes(ofEarlierOrder)).toBe(isFound);
    // The footer button exists only while the form shows the choice, so its absence means that the
    // form has moved on to the payment or the outcome.
    expect(!!footerButton()).toBe(shown === 'the choice');
    expect(!!fixture.debugElement.query(By.directive(PaymentStep))).toBe(shown === 'the payment');
    expect(tickets.createFreeTickets).not.toHaveBeenCalled();
    const unanswered = expect.stringContaining("you won't get them twice") as string;
    expect(showToast.mock.calls).toEqual(shown === 'the choice' ? [[unanswered, expect.anything()]] : []);
  });

  it("shows the payment's reference if its tickets are delayed", async () => {
    await open({ price: 10 });
    footerButton().click();
    await fixture.whenStable();
    // Null stands for tickets that didn't arrive in time. The payment is still noted as paid
    // first, and as delayed only after this answer.
    tickets.checkNewTicketsAdded.mockResolvedValue(null);
    const step = fixture.debugElement.query(By.directive(PaymentStep)).componentInstance as PaymentStep;
    step.paymentCompletion.emit('pi_1');
    await fixture.whenStable();
    expect(element().textContent).toContain('Your reference for this transaction is: pi_1');
    expect(tried.note.mock.calls).toEqual([
      ['pi_1', 'paid'],
      ['pi_1', 'delayed'],
    ]);
  });

  // With "ask" the buyer decides, and the payment step opens only after a yes. With "unknown"
  // there is no question and no payment, because the first payment may still go through.
  it.each<[buyer: string, step: Step, again: boolean, questions: number]>([
    ['the buyer prefers to wait', 'ask', false, 1],
    ['the buyer prefers to pay again', 'ask', true, 1],
    ['the first outcome is unknown', 'unknown', false, 0],
  ])('allows a second payment only if the buyer wants it: %s', async (_, step, again, questions) => {
    tried.lastFor.mockResolvedValue([pi1]);
    late.checkOrder.mockResolvedValue(step);
    presentYesNoAlert.mockResolvedValue(again);
    await open({ price: 10 });
    // Opening the form must not bring up the question, although the earlier payment is already
    // known by then. It belongs to the tap on the footer button.
    expect(presentYesNoAlert).not.toHaveBeenCalled();
    footerButton().click();
    await fixture.whenStable();
    expect(!!fixture.debugElement.query(By.directive(PaymentStep))).toBe(again);
    expect(presentYesNoAlert).toHaveBeenCalledTimes(questions);
    // The message has to name the amount, the time and, at its very end, the payment's id. The `s`
    // flag lets `.*` run across line breaks.
    if (questions) expect(presentYesNoAlert.mock.calls[0][1]).toMatch(/of R842.70 at 20:15 has .* pi_1$/s);
  });

  it('blocks a payment if an earlier one or another window may have paid, but ignores its own', async () => {
    await open({ price: 10 });
    footerButton().click();
    await fixture.whenStable();
    const step = fixture.debugElement.query(By.directive(PaymentStep)).componentInstance as PaymentStep;
    tried.lastFor.mockResolvedValue([pi1]);
    late.checkOrder.mockResolvedValue('ask');
    // `checkOrder` is an input that holds a function: the first call reads it and the second runs
    // the check. True lets the payment go on, false stops it, and null means that no response
    // came.
    expect(await step.checkOrder()()).toBe(false);
    // Tells the form the id of the payment it has prepared itself. The same "ask" about pi_1 no
    // longer blocks after that, or the form would stop its own payment.
    step.prepared.emit('pi_1');
    expect(await step.checkOrder()()).toBe(true);

    // Being the form's own payment doesn't help once it counts as paid, which can happen in
    // another window. The check then returns false, and the form goes on to wait for the tickets.
    late.checkOrder.mockResolvedValue('paid');
    tickets.checkNewTicketsAdded.mockReturnValue(new Promise(() => undefined));
    tickets.checkTicketAvailability.mockClear();
    expect(await step.checkOrder()()).toBe(false);
    await fixture.whenStable();
    expect(element().textContent).toContain('Your payment has gone through.');
    // The earlier payment may have taken the last tickets.
    expect(tickets.checkTicketAvailability).not.toHaveBeenCalled();
  });

  it('blocks the form for at most 15 s if no response arrives', async () => {
    await open({ price: 10 });
    // Unlike `mockClear`, this also drops the default answer. Null stands for a request without a
    // response.
    tickets.checkTicketAvailability.mockReset().mockResolvedValue(null);
    tried.lastFor.mockResolvedValue([pi1]);
    late.checkOrder.mockReturnValue(new Promise(() => undefined));
    // Faked only now, so that opening the form above ran on real timers. They are restored before
    // the expectation, so a failure there can't leave them faked for the next test.
    vi.useFakeTimers();
    footerButton().click();
    await vi.advanceTimersByTimeAsync(12_000);
    vi.useRealTimers();
    // Checking earlier payments has taken 12 s, so 3 s are left for checking which tickets are available.
    expect(tickets.checkTicketAvailability.mock.calls).toEqual([
      [expect.anything(), expect.anything(), null, false, 3000],
    ]);
  });

  it("doesn't ask about earlier payments if the tickets are free", async () => {
    // The same answers make a paid order ask the buyer. At a price of 0 no money can be taken
    // twice, so the claim goes through without the question.
    tried.lastFor.mockResolvedValue([pi1]);
    late.checkOrder.mockResolvedValue('ask');
    await open({ price: 0 });
    footerButton().click();
    await fixture.whenStable();
    expect(tickets.createFreeTickets).toHaveBeenCalledOnce();
    expect(presentYesNoAlert).not.toHaveBeenCalled();
  });

  it('continues only after all options have been chosen and the coupon has been checked', async () => {
    const options = [{ title: 'Drink', options: [{ title: 'Tea' }] }];
    // `openModal` returns undefined here, so the ticket is added without an option for the drink.
    // The tap then brings up a toast and doesn't check the availability.
    await open({ price: 10, additionalOptions: options });
    tickets.checkTicketAvailability.mockClear();
    footerButton().click();
    await fixture.whenStable();
    expect(showToast).toHaveBeenCalledOnce();
    expect(tickets.checkTicketAvailability).not.toHaveBeenCalled();

    // A search that never ends keeps the footer button disabled, so nobody can pay the full price
    // while the code is being checked. The spaces around the code are typed on purpose and must be
    // gone from the search.
    tickets.searchCoupons.mockReturnValue(new Promise(() => undefined));
    const coupon = fixture.debugElement.query(By.css('coupon-row'));
    coupon.triggerEventHandler('couponCodeChange', ' PIER10 ');
    coupon.triggerEventHandler('submitCouponCode');
    await fixture.whenStable();
    expect(tickets.searchCoupons).toHaveBeenCalledWith('PIER10', 'bar');
    expect(footerButton().disabled).toBe(true);
  });

  it.each([100, 10])('takes %i % off for a coupon code that was typed but not submitted', async (discountAmount) => {
    await open({ price: 10 });
    const coupon = { code: 'PIER', discountType: 'PERCENT', discountAmount };
    tickets.searchCoupons.mockResolvedValue(coupon);
    // Only the typing is simulated, without `submitCouponCode`. The tap itself has to look up the
    // code before it decides between a claim and a payment.
    fixture.debugElement.query(By.css('coupon-row')).triggerEventHandler('couponCodeChange', 'PIER');
    footerButton().click();
    await fixture.whenStable();
    const isFree = discountAmount === 100;
    expect(tickets.createFreeTickets).toHaveBeenCalledTimes(isFree ? 1 : 0);
    const step = fixture.debugElement.query(By.directive(PaymentStep))?.componentInstance as PaymentStep | undefined;
    // With 100 % off the price is 0, so there is no payment step and both sides are undefined.
    // With 10 % off the step has to receive the coupon and the account of the publisher.
    expect(step && [step.appliedCoupon(), step.publisherConnectId()]).toEqual(
      isFree ? undefined : [coupon, 'acct_bar'],
    );
  });

  it("can't be closed while the card is being charged", async () => {
    await open({ price: 10 });
    // The fixture renders the form without a modal, so the test puts one around it. The form then
    // sets `canDismiss` on that element.
    const modal = document.createElement('ion-modal');
    modal.append(element());
    footerButton().click();
    await fixture.whenStable();
    const { isPaying } = fixture.debugElement.query(By.directive(PaymentStep)).componentInstance as PaymentStep;
    // Read once and called twice: the same function has to give a new answer as soon as `isPaying`
    // changes.
    const canDismiss = modal.canDismiss as (data?: unknown, role?: string) => Promise<boolean>;
    isPaying.set(true);
    await fixture.whenStable();
    expect(await canDismiss()).toBe(false);
    isPaying.set(false);
    await fixture.whenStable();
    expect(await canDismiss()).toBe(true);
  });

  it.each([10, 0])('buys tickets for the chosen date and shares that date, at a price of %i', async (price) => {
    const date = (id: string, startDate: string) => ({
      id,
      startDate,
      variations: { items: [{ id: `${id} seat`, price }], nextToken: null },
    });
    // Two dates with their own tickets. The test picks the second one, so a form that falls back
    // to the first would be noticed in the order, the outcome and the shared text.
    const items = [date('next', '2100-01-02T20:00'), date('later', '2100-01-09T20:00')];
    await show({ type: 'REPEAT', occurences: { items, nextToken: null } });
    element().querySelector<HTMLElement>('date-row > button')!.click();
    await fixture.whenStable();
    element().querySelector<HTMLElement>('[aria-label="Sat 9 Jan"]')!.click();
    await fixture.whenStable();
    await choose();
    // Announces the claim with the date that the form passed in, so a wrong date would show up in
    // the outcome too. `keptAt` is the current time, which makes it a new order.
    tickets.createFreeTickets.mockImplementation(async (_order, { id: eventId }: AnyEvent, date: Occurence) => {
      await late.announce({ id: 'claim', eventId: eventId!, createdAt: '', date, keptAt: Date.now() }, []);
      return {};
    });
    footerButton().click();
    await fixture.whenStable();
    const later = expect.objectContaining({ id: 'later' }) as object;
    if (price) {
      const step = fixture.debugElement.query(By.directive(PaymentStep)).componentInstance as PaymentStep;
      // The remembered payment takes its date from the payment step, so this too depends on the
      // form having handed over the chosen date.
      tried.find.mockReturnValue({ ...pi1, date: step.ticketData().selectedOccurence, keptAt: Date.now() });
      tickets.checkNewTicketsAdded.mockResolvedValue({ items: [{}] });
      step.paymentCompletion.emit('pi_1');
      await fixture.whenStable();
    } else {
      expect(tickets.createFreeTickets).toHaveBeenCalledWith(expect.anything(), expect.anything(), later);
    }
    expect(late.announce).toHaveBeenCalledWith(expect.objectContaining({ date: later }), expect.anything());
    expect(element().textContent).not.toContain(ofEarlierOrder);
    element().querySelector<HTMLElement>('purchase-outcome [fill="outline"]')!.click();
    // `when` is a function that returns the text for the date. It has to give 9 January and not 2
    // January, the date of the first occurrence.
    expect(shareItem.mock.calls[0][1].when!()).toBe('9th Jan 2100 8:00pm');
  });

  describe('if the event changes', () => {
    const on = (day: number): AnyEvent => ({ startDate: `2100-05-${day}T20:00` });

    // Answers the next check only. Later checks get the default again, which returns the event as
    // the form passed it in, so a change that the form has taken over stays in place.
    const findNext = (changes: AnyEvent) =>
      tickets.checkTicketAvailability.mockImplementationOnce(async (event) => ({
        isAvailable: true,
        fresh: { ...event, ...changes },
      }));
    // Searches anew on every call, because a new payment gets a new component. Comparing the
    // results shows whether the step was replaced.
    const step = () => fixture.debugElement.query(By.directive(PaymentStep))?.componentInstance as PaymentStep | null;
    const tap = async () => {
      footerButton().click();
      await fixture.whenStable();
    };
    // Reduces each alert to the days in its message, old before new: a move from the 28th to the
    // 26th gives [28, 26].
    const told = () => showAlert.mock.calls.map(([, message]) => message.match(/\d+(?=th|st)/g)!.map(Number));

    // `found` lists the day that each tap finds, starting from the 28th. With [26, 27, 27] the
    // first two taps each bring an alert, and the third finds no change and continues.
    it.each<[what: string, found: number[], told: number[][]]>([
      ['another day', [26, 26], [[28, 26]]],
      [
        'another day twice',
        [26, 27, 27],
        [
          [28, 26],
          [26, 27],
        ],
      ],
      [
        'another day and back',
        [26, 28, 28],
        [
          [28, 26],
          [26, 28],
        ],
      ],
      ['the same day', [28], []],
    ])('continues only after an alert for each change, if the event moves to %s', async (_, found, expected) => {
      // The order of the prices matters, as the calls to `createFreeTickets` aren't cleared in
      // between. The paid round adds none, so the free round still starts from 0 and ends at 1.
      for (const price of [10, 0]) {
        showAlert.mockClear();
        await open({ price }, on(28));
        for (const [taps, day] of found.entries()) {
          // Checked before each tap: nothing may have been sold or claimed yet. `taps` is compared
          // with itself just to show in a failure which tap it was.
          expect([!!step(), tickets.createFreeTickets.mock.calls.length, taps]).toEqual([false, 0, taps]);
          findNext(on(day));
          await tap();
        }
        expect(told()).toEqual(expected);
        expect([!!step(), tickets.createFreeTickets.mock.calls.length]).toEqual(price ? [true, 0] : [false, 1]);
        fixture.destroy();
      }
    });

    it('sells the event that the form shows, even if the page below has newer data', async () => {
      await open({ price: 10 }, on(28));
      // The page below shares this key of the store. The open form has to keep its own copy, or
      // the buyer would pay for a day that no alert has mentioned.
      TestBed.inject(StoreService).setObject('currentEvent', { id: 'jazz', ...on(26) });
      await fixture.whenStable();
      expect(element().textContent).toMatch(/28th May.*R10/s);
      findNext(on(26));
      await tap();
      expect([told(), step()]).toEqual([[[28, 26]], undefined]);
    });

    it('shows an alert if the event differs from the tapped card, then the outcome of an earlier payment', async () => {
      tried.lastFor.mockResolvedValue([pi1]);
      late.checkOrder.mockResolvedValue('paid');
      const seat = { id: 'seat', price: 10 };
      const fresh = { ...event, ...on(26), city: 'Durban', variations: { items: [seat], nextToken: null } };
      const events = TestBed.inject(EventService);
      // Has to be in place before `show`, since the store holds another event there and the form
      // loads the right one as it opens. The fake delivers it through the store.
      vi.spyOn(events, 'getEventWithContent').mockImplementation(async () =>
        TestBed.inject(StoreService).setObject('currentEvent', fresh),
      );
      await show({ id: 'blues' }, { ...on(28), city: 'Cape Town' });
      // The alert compares the tapped card with the loaded event. After it, the outcome of the
      // earlier payment appears without any tap.
      expect(showAlert.mock.calls[0][1]).toMatch(/28th.*Cape Town.*26th.*Durban/s);
      await vi.waitFor(() => expect(element().textContent).toContain('pi_1'));
    });

    it('waits until the buyer has closed the alert', async () => {
      await open({ price: 0 }, on(28));
      let read = () => {};
      showAlert.mockReturnValue(new Promise((resolve) => (read = resolve)));
      findNext(on(26));
      await tap();
      // A second tap while the alert is open must neither claim tickets nor bring up another
      // alert.
      await tap();
      expect([told().length, tickets.createFreeTickets.mock.calls]).toEqual([1, []]);
      read();
      // Gives the form time to go on after the alert was closed. Closing it isn't consent to
      // claim, so one more tap is needed.
      await new Promise((done) => setTimeout(done));
      await tap();
      expect(tickets.createFreeTickets).toHaveBeenCalledOnce();
    });

    it('prepares a new payment after a move, and says if the price has changed', async () => {
      await open({ price: 10 }, on(28));
      await tap();
      const first = step()!;
      expect([await first.checkOrder()(), first.ticketData().hasNewPrice]).toEqual([true, false]);
      findNext(on(26));
      expect(await first.checkOrder()()).toBe(false);
      // The payment step asks to go back after its check has failed. As the event has moved, the
      // form returns to the choice and leaves it to the buyer to continue.
      first.outputBack.emit();
      await fixture.whenStable();
      expect([told(), step()]).toEqual([[[28, 26]], undefined]);

      findNext({ variations: { items: [{ id: 'seat', price: 12 } as TicketType], nextToken: null } });
      await tap();
      expect(step()).not.toBe(first);
      // One ticket at 12 makes 1200 cents. The flag is set because the buyer was shown 10 before.
      expect(step()!.ticketData()).toMatchObject({ amountTotalPreFees: 1200, hasNewPrice: true });
      expect(element().textContent).toContain('The price has changed');
    });

    it.each([8, 0])('rejects a prepared payment if the price has changed to %i', async (price) => {
      await open({ price: 10 });
      await tap();
      findNext({ variations: { items: [{ id: 'seat', price } as TicketType], nextToken: null } });
      expect(await step()!.checkOrder()()).toBe(false);
      step()!.outputBack.emit();
      await fixture.whenStable();
      // At 8 the form prepares a new payment of 800 cents. At 0 there is no payment step, so the
      // fallback applies, and the form must not claim the tickets without another tap.
      expect(step()?.ticketData().amountTotalPreFees ?? 0).toBe(price * 100);
      expect(tickets.createFreeTickets).not.toHaveBeenCalled();
    });

    it('after a ticket was renamed, prepares a new payment, or waits for another tap if it is free', async () => {
      const named = (title: string, price: number): AnyEvent => ({
        variations: { items: [{ id: 'seat', title, price } as TicketType], nextToken: null },
      });
      await open({ title: 'Weekend', price: 10 });
      await tap();
      const first = step()!;
      findNext(named('Soundcheck', 10));
      expect(await first.checkOrder()()).toBe(false);
      // Answers a moment later, so the old step and the new one don't swap at once. That is why
      // the test polls until a step other than the first is shown.
      tickets.checkTicketAvailability.mockImplementationOnce(async (fresh) => {
        await new Promise((done) => setTimeout(done));
        return { isAvailable: true, fresh };
      });
      first.outputBack.emit();
      await vi.waitUntil(() => step() && step() !== first);
      expect(showAlert.mock.calls).toEqual([[expect.anything(), 'It was:\nWeekend\n\nNow it is:\nSoundcheck']]);
      expect(step()!.ticketData()).toMatchObject({ variations: [{ title: 'Soundcheck' }], hasNewPrice: false });
      expect(await step()!.checkOrder()()).toBe(true);
      fixture.destroy();

      await open({ title: 'Weekend', price: 0 });
      findNext(named('Soundcheck', 0));
      await tap();
      // The alerts add up over both halves of the test: one for the paid ticket and one for the
      // free one. The tap that finds the new name claims nothing.
      expect([showAlert.mock.calls.length, tickets.createFreeTickets.mock.calls.length]).toEqual([2, 0]);
      await tap();
      expect(tickets.createFreeTickets).toHaveBeenCalledOnce();
    });

    it("shows no alert about tickets that the buyer hasn't chosen, or after a failed request", async () => {
      const types = (price: number): AnyEvent => ({
        variations: { items: [{ id: 'seat', price: 10 } as TicketType, { id: 'sofa', price }], nextToken: null },
      });
      await show(types(20));
      await choose();
      await tap();
      // Changes the price of the type that wasn't chosen and the title of the event. Neither
      // affects what the buyer pays for, so the check passes.
      findNext({ ...types(30), title: 'The best of jazz' });
      expect(await step()!.checkOrder()()).toBe(true);
      // A failed request gives null and not false: it says nothing about the event, so there is no
      // change to tell the buyer about.
      tickets.checkTicketAvailability.mockResolvedValueOnce(null);
      expect(await step()!.checkOrder()()).toBe(null);
      expect(showAlert).not.toHaveBeenCalled();
    });

    it('updates the choice after a refused claim', async () => {
      await open({ price: 0 });
      // `createFreeTickets` returns undefined by default, which stands for the refusal. The form
      // then loads the tickets again, and for a deleted event the footer button disappears.
      tickets.getEventTicketInfo.mockResolvedValue({ ...event, status: 'DELETED' });
      await tap();
      expect([tickets.createFreeTickets.mock.calls.length, !!footerButton()]).toEqual([1, false]);
    });

    it("asks to choose again if an attendee's option was withdrawn", async () => {
      const offer = (...titles: string[]) => [{ title: 'Drink', options: titles.map((title) => ({ title })) }];
      const seat = (...titles: string[]): TicketType => ({
        id: 'seat',
        price: 10,
        additionalOptions: offer(...titles),
      });
      // Set before the form opens, because adding the ticket already asks for the attendee's
      // options.
      openModal.mockResolvedValue([{ title: 'Drink', selectedChoice: { title: 'Tea' } }]);
      await open(seat('Tea', 'Gin'));
      // Tea has been chosen, but only Gin is still on offer. The form has to notice this before
      // the payment step opens.
      findNext({ variations: { items: [seat('Gin')], nextToken: null } });
      await tap();
      expect([step(), showToast.mock.calls.length]).toEqual([undefined, 1]);

      openModal.mockResolvedValue([{ title: 'Drink', selectedChoice: { title: 'Gin' } }]);
      element().querySelector<HTMLElement>('[aria-label^="options"]')!.click();
      await fixture.whenStable();
      await tap();
      expect(await step()!.checkOrder()()).toBe(true);
      // The same rule holds after the payment was prepared: with Gin withdrawn, the last check
      // before charging fails.
      findNext({ variations: { items: [seat('Tea')], nextToken: null } });
      expect(await step()!.checkOrder()()).toBe(false);
    });
  });

  it('shows the calendar, and "sold out" once, when only later dates have tickets', async () => {
    const seats = (isSoldOut: boolean) => [
      { id: 'seat', isSoldOut },
      { id: 'sofa', isSoldOut },
    ];
    const date = (id: string, startDate: string, isSoldOut: boolean) => ({
      id,
      startDate,
      variations: { items: seats(isSoldOut), nextToken: null },
    });
    // Both ticket types of the first date are sold out, yet the words may appear just once. The
    // calendar is open from the start, since the tickets left are on another day, and closes when
    // that day is chosen.
    const items = [date('next', '2100-01-02T20:00', true), date('later', '2100-01-09T20:00', false)];
    await show({ occurences: { items, nextToken: null } });
    const words = () => element().textContent!.match(/SOLD OUT/g) ?? [];
    expect([!!element().querySelector('zelk-calendar-picker'), words()]).toEqual([true, ['SOLD OUT']]);
    element().querySelector<HTMLElement>('[aria-label="Sat 9 Jan"]')!.click();
    await fixture.whenStable();
    expect([!!element().querySelector('zelk-calendar-picker'), words()]).toEqual([false, []]);
  });
});
