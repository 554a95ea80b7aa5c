/*
 * Renders the card form with a stubbed Stripe service, presses its button once and compares the
 * number of charges and the answers given to `dismiss`.
 */
import { TestBed } from '@angular/core/testing';
import { setIcons } from 'app/core/icons';
import { CardForm } from './card-form.modal';
import { StripeService } from './stripe.service';

beforeAll(setIcons);

it.each([
  { areLeft: true, charges: 1, answers: [[true]] },
  { areLeft: false, charges: 0, answers: [[false]] },
  { areLeft: null, charges: 0, answers: [] },
])(
  'charges a new card only if the tickets are known to be available: $areLeft',
  async ({ areLeft, charges, answers }) => {
    const card = {
      // Calls the listener at once with a complete card, whatever the event, so the pay button is
      // enabled as soon as the fields are drawn.
      on: (_event: string, listen: (state: object) => void) => listen({ complete: true }),
      mount: () => undefined,
      update: () => undefined,
      destroy: () => undefined,
    };
    const confirmPayment = vi.fn().mockResolvedValue(true);
    const stripeElements = async () => ({ create: () => card });
    TestBed.configureTestingModule({
      providers: [{ provide: StripeService, useValue: { confirmPayment, stripeElements } }],
    });
    const fixture = TestBed.createComponent(CardForm);
    const dismiss = vi.fn();
    // The form needs an `ion-modal` around it here: the mocked `dismiss` of that element records
    // how the form closes.
    Object.assign(document.createElement('ion-modal'), { dismiss }).append(fixture.nativeElement);
    fixture.componentRef.setInput('amount', 10);
    fixture.componentRef.setInput('checkTickets', async () => areLeft);
    await fixture.whenStable();
    (fixture.nativeElement as HTMLElement).querySelector<HTMLElement>('.page-column > ion-button')!.click();
    await fixture.whenStable();
    expect([confirmPayment.mock.calls.length, dismiss.mock.calls]).toEqual([charges, answers]);
  },
);
