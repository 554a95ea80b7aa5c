/*
 * Runs the payment step with a fake payment service, fake toasts and modals, and fake timers, but
 * with the real store. `open` creates the component and records its outputs in `heard`, `payWith`
 * clicks a saved card, and `settle` lets promises and timers proceed before it updates the view.
 * The tests then compare `heard` and the calls of the fakes, above all to prove when no card is
 * charged.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { setIcons } from 'app/core/icons';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { LateTicketsService } from './late-tickets.service';
import { PaymentStep } from './payment-step.component';
import { StripeService } from './stripe.service';

describe('PaymentStep', () => {
  let fixture: ComponentFixture<PaymentStep>;
  // The outputs of the component in the order in which they were emitted, as short words.
  let heard: string[];
  let store: StoreService;
  const checkOrder = vi.fn();
  const showToast = vi.fn();
  const openModal = vi.fn();
  const goOn = vi.fn();
  const stripe = {
    createCustomer: vi.fn(),
    createPaymentIntent: vi.fn(),
    // This is a plain function, so `vi.resetAllMocks` doesn't remove its result.
    paymentIntent: () => ({ id: 'pi_1' }),
    confirmPayment: vi.fn(),
    listCustomerPaymentMethods: vi.fn(),
  };

  const intent = { id: 'pi_1', amount: 10_830, status: 'requires_payment_method' };
  // The id equals the last four digits, so the text by which `payWith` finds a card is also the id
  // that `confirmPayment` should get.
  const card = (id: string) => ({ id, card: { brand: 'visa', last4: id, exp_month: 4, exp_year: 2099 } });

  const second = 1000;
  // The second starts when `late` is called, not when the fake that returns the promise is called.
  const late = (answer: unknown) => new Promise((resolve) => setTimeout(resolve, second, answer));

  // Joins line breaks and repeated spaces of the template into one space, so that patterns can
  // span several elements.
  const text = () => (fixture.nativeElement as HTMLElement).textContent!.replace(/\s+/g, ' ');

  async function settle(milliseconds = 10): Promise<void> {
    await vi.advanceTimersByTimeAsync(milliseconds);
    fixture.detectChanges();
  }

  async function open(hasNewPrice = false): Promise<void> {
    fixture = TestBed.createComponent(PaymentStep);
    const variations = [{ id: 'seat', title: 'A seat', price: 50, quantitySelected: 2 }];
    fixture.componentRef.setInput('event', { id: 'festival' });
    fixture.componentRef.setInput('checkOrder', checkOrder);
    fixture.componentRef.setInput('choice', { restore: vi.fn(), forget: vi.fn() });
    fixture.componentRef.setInput('publisherConnectId', 'acct_club');
    fixture.componentRef.setInput('appliedCoupon', { id: 'pier10' });
    // In the smallest unit: 2 seats at 50 make 10,000, and with the fees of 830 the total is
    // 10,830, the amount of `intent`.
    const cost = { additionalFees: 830, amountTotalPreFees: 10_000 };
    fixture.componentRef.setInput('ticketData', { variations, ...cost, hasNewPrice });
    // Subscribe before the first change detection, because some tests expect an output as soon as
    // the step has opened.
    const { outputBack, again, paymentCompletion } = fixture.componentInstance;
    again.subscribe(({ hasNewPrice }) => heard.push(hasNewPrice ? 'other price' : 'again'));
    outputBack.subscribe(() => heard.push('back'));
    paymentCompletion.subscribe((id) => heard.push(`paid ${id}`));
    fixture.detectChanges();
    await settle();
  }

  async function payWith(last4: string, times = 1): Promise<void> {
    const rows = Array.from((fixture.nativeElement as HTMLElement).querySelectorAll('li'));
    const button = rows.find((row) => row.textContent!.includes(last4))!.querySelector('ion-button')!;
    // The clicks follow each other without an update of the view, so a button that is merely
    // disabled in the template wouldn't stop the second one.
    while (times--) button.click();
    await settle();
  }

  beforeAll(setIcons);

  beforeEach(() => {
    // The fakes are shared by all tests. This removes their calls and answers, so the defaults
    // have to be set again below.
    vi.resetAllMocks();
    vi.useFakeTimers();
    heard = [];
    checkOrder.mockResolvedValue(true);
    stripe.createPaymentIntent.mockResolvedValue(intent);
    stripe.listCustomerPaymentMethods.mockResolvedValue(undefined);
    TestBed.configureTestingModule({
      providers: [
        { provide: FeedbackService, useValue: { showToast, openModal } },
        { provide: LateTicketsService, useValue: { goOn } },
        { provide: StripeService, useValue: stripe },
      ],
    });
    store = TestBed.inject(StoreService);
    store.setObject('currentUser', { id: 'ann', stripeCustomerId: 'cus_ann' });
    // The request for saved cards returns undefined by default, so the cards that the tests click
    // come from the store.
    store.setObject('stripePaymentMethods', [card('4242'), card('0002')]);
  });

  afterEach(() => vi.useRealTimers());

  // The first total is 2,345 more than the 10,000 for the tickets. With `hasNewPrice`, the step
  // accepts it and shows that difference as a fee of £23.45.
  it('has the prices read again if the total has changed, then shows the difference as booking fee', async () => {
    stripe.createPaymentIntent.mockResolvedValue({ ...intent, amount: 12_345 });
    await open();
    await payWith('4242');
    expect([heard, checkOrder.mock.calls]).toEqual([['other price'], []]);

    heard = [];
    await open(true);
    expect(text()).toMatch(/The price has changed.*Booking fee ?£23.45.*Total: £123.45/);
    stripe.confirmPayment.mockResolvedValue(true);
    await payWith('4242');
    expect(heard).toEqual(['paid pi_1']);
  });

  // A difference of 0.6 passes as rounding, but a whole unit in either direction doesn't.
  it.each([
    [10_829, ['other price']],
    [10_829.4, []],
    [10_831, ['other price']],
  ])('accepts an amount of %d instead of 10830 only if rounding explains it', async (amount, expected) => {
    stripe.createPaymentIntent.mockResolvedValue({ ...intent, amount });
    await open();
    expect(heard).toEqual(expected);
  });

  it('creates a customer for a user who has never paid', async () => {
    store.setObject('currentUser', { id: 'ann' });
    stripe.createCustomer.mockResolvedValue('cus_new');
    await open();
    expect(store.getObject('currentUser')?.stripeCustomerId).toBe('cus_new');
    const order = { stripeCustomerId: 'cus_new', connectAccountId: 'acct_club', applyCoupon: { id: 'pier10' } };
    expect(stripe.createPaymentIntent).toHaveBeenCalledWith(expect.objectContaining(order));
  });

  // In the second case the promise never settles, so only a timeout can end the wait. In the last
  // case `createCustomer` has no answer after the reset and returns undefined.
  it.each<[what: string, prepare: () => void]>([
    ["the payment can't be prepared", () => stripe.createPaymentIntent.mockResolvedValue(null)],
    ['the response takes too long', () => stripe.createPaymentIntent.mockReturnValue(new Promise(() => undefined))],
    ['the backend refuses the order', () => stripe.createPaymentIntent.mockResolvedValue({ error: 'Sold out' })],
    ["the user can't become a customer", () => store.setObject('currentUser', { id: 'ann' })],
  ])('goes back without a charge if %s', async (_, prepare) => {
    prepare();
    await open();
    // This must be longer than the step's timeout, or the case without a response would still be
    // waiting.
    await settle(15 * second);
    expect(heard).toEqual(['back']);
    expect(showToast).toHaveBeenCalledOnce();
    expect(stripe.confirmPayment).not.toHaveBeenCalled();
  });

  it('charges only one card at a time, and offers all cards again after a refusal', async () => {
    await open();
    stripe.confirmPayment.mockReturnValue(late(false));
    // Both calls of `payWith` take only 20 ms together, so the first charge is still running when
    // the other card is clicked.
    await payWith('0002', 2);
    await payWith('4242');
    expect(stripe.confirmPayment.mock.calls).toEqual([['0002']]);
    expect(fixture.componentInstance.isPaying()).toBe(true);

    await settle(second);
    expect(fixture.componentInstance.isPaying()).toBe(false);
    // The text may outlast `isPaying` by up to half a second.
    await settle(500);
    expect(text()).not.toContain('Paying');

    stripe.confirmPayment.mockResolvedValue(true);
    await payWith('4242');
    expect(heard).toEqual(['paid pi_1']);
  });

  it('prepares a new payment if the buyer returns hours later', async () => {
    await open();
    // Moves the clock without firing timers, unlike advancing them by ten hours.
    vi.setSystemTime(Date.now() + 10 * 60 * 60 * second);
    (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('.button-footer ion-button')!.click();
    await settle();
    expect(stripe.createPaymentIntent).toHaveBeenCalledTimes(2);
    expect(openModal).toHaveBeenCalledOnce();
    // The card form gets the amount in the main unit: 10,830 / 100 = 108.3.
    expect(openModal.mock.calls[0][1]).toMatchObject({ amount: 108.3 });
  });

  it('opens no card form if the buyer leaves while a new payment is being prepared', async () => {
    await open();
    vi.setSystemTime(Date.now() + 10 * 60 * 60 * second);
    stripe.createPaymentIntent.mockReturnValue(late(intent));
    (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('.button-footer ion-button')!.click();
    await settle();
    // The new payment arrives after a second, so the step is destroyed while it is still waiting.
    fixture.destroy();
    await vi.advanceTimersByTimeAsync(2 * second);
    expect(openModal).not.toHaveBeenCalled();
  });

  // False means that the tickets are unavailable, null that the check gave no result. Only true,
  // the default set above, lets the charge go ahead.
  it.each([
    ['are unavailable, and goes back to the choice', false, ['back']],
    ["can't be checked, and stays at the payment", null, []],
  ])('charges nothing if the tickets %s', async (_, answer, expected) => {
    await open();
    checkOrder.mockResolvedValue(answer);
    await payWith('4242');
    expect(heard).toEqual(expected);
    expect(stripe.confirmPayment).not.toHaveBeenCalled();
  });

  it('accepts a new card before the saved ones are loaded', async () => {
    // This request never ends, so the button has to work without its result.
    stripe.listCustomerPaymentMethods.mockReturnValue(new Promise(() => undefined));
    await open();
    const button = (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('.button-footer ion-button')!;
    expect(button.textContent).toContain('Pay with new card');
    button.click();
    await settle();
    expect(openModal).toHaveBeenCalledOnce();
  });

  it('shows no toast after the buyer has left', async () => {
    // Null makes an open step show a toast and go back. Here it arrives only after the step has
    // been destroyed.
    stripe.createPaymentIntent.mockReturnValue(late(null));
    await open();
    fixture.destroy();
    await vi.advanceTimersByTimeAsync(second);
    expect(showToast).not.toHaveBeenCalled();
  });
});
