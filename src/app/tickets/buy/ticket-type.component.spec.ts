/*
 * Renders the ticket type component with real child components and compares the visible text, the
 * quantity buttons and the emitted names. Each test passes only the fields it is about to `show`,
 * which fills in the rest and returns the rendered element, its text and the component instance.
 */
import { TestBed } from '@angular/core/testing';
import { RecordStatus } from 'app/api/enums/app-enums';
import { setIcons } from 'app/core/icons';
import { type TicketTypeWithChoice, noChoice } from '../ticket-choice';
import { TicketTypeComponent } from './ticket-type.component';

async function show(type: Partial<TicketTypeWithChoice>) {
  const fixture = TestBed.createComponent(TicketTypeComponent);
  // The case's fields come last, so they override the defaults: `title: ''` and `price: 0` replace
  // 'Deck' and 1250.5.
  fixture.componentRef.setInput('type', { ...noChoice, title: 'Deck', price: 1250.5, ...type });
  fixture.componentRef.setInput('currency', { symbol: 'R' });
  // The text must be read after this, because the inputs reach the DOM only when change detection
  // has run.
  await fixture.whenStable();
  const row = fixture.nativeElement as HTMLElement;
  // Turns each run of tags and white space into one space, so that the expected texts don't depend
  // on the markup. For example, `<b>Deck</b> <small>(1 left)</small>` becomes 'Deck (1 left)'.
  const text = row.innerHTML.replace(/(<.*?>|\s)+/g, ' ').trim();
  return { row, component: fixture.componentInstance, text };
}

describe('TicketTypeComponent', () => {
  beforeAll(setIcons);

  // Each row has a name, the fields to set and the whole expected text. The amounts 249 and 250
  // lie on both sides of the limit in `ticketsLeft`. A dash stands where the quantity would be if
  // none is chosen.
  it.each<[string, Partial<TicketTypeWithChoice>, string]>([
    ['the last ticket', { ticketAvailableRemaining: 1 }, 'Deck (1 left) R1,250.50 -'],
    ['how many are left', { ticketAvailableRemaining: 249, quantitySelected: 2 }, 'Deck (249 left) R1,250.50 2'],
    ['no number if 250 or more tickets are left', { ticketAvailableRemaining: 250 }, 'Deck R1,250.50 -'],
    ['no number if the venue hides it', { ticketAvailableRemaining: 12, hideAmountLeft: true }, 'Deck R1,250.50 -'],
    ['a free ticket without a title', { title: '', price: 0 }, 'General Admission FREE -'],
    ['a hint if there is a description', { description: 'With a view' }, 'Deck R1,250.50 - Click for more info -'],
    [
      'a type that is sold out',
      { description: 'With a view', ticketAvailableRemaining: 0, isSoldOut: true },
      'Deck R1,250.50 SOLD OUT',
    ],
    ['an inactive type', { ticketAvailableRemaining: 12, status: RecordStatus.INACTIVE }, 'Deck R1,250.50 UNAVAILABLE'],
    [
      'three remaining tickets as the maximum',
      { ticketAvailableRemaining: 3, showSoldOutLimit: true },
      'Deck (3 left) R1,250.50 - 3 tickets is the maximum allowed',
    ],
    [
      'one remaining ticket as the maximum',
      { ticketAvailableRemaining: 1, showSoldOutLimit: true },
      'Deck (1 left) R1,250.50 - 1 ticket is the maximum allowed',
    ],
    ['no maximum if none is known', { ticketAvailableRemaining: null, showSoldOutLimit: true }, 'Deck R1,250.50 -'],
  ])('shows %s', async (_, type, expected) => {
    const { row, text } = await show(type);
    expect(text).toBe(expected);
    // The quantity buttons must be there unless the expected text says that the type can't be
    // bought.
    expect(!!row.querySelector('.steps')).toBe(!/SOLD OUT|UNAVAILABLE/.test(expected));
  });

  it('shows the options only if there is something to choose', async () => {
    // One name is needed because the button for options is part of an attendee's row.
    const attendees = { quantitySelected: 1, userNames: ['Ann'] };
    const empty = await show({ ...attendees, additionalOptions: [{ title: 'Drink', options: [] }] });
    const full = await show({ ...attendees, additionalOptions: [{ title: 'Drink', options: [{ title: 'Beer' }] }] });
    expect([empty.text.includes('options'), full.text.includes('options')]).toEqual([false, true]);
  });

  it('emits the names of all attendees when one changes', async () => {
    // The middle name is empty, to check that an attendee without a name keeps their place in the
    // list.
    const { row, component } = await show({ quantitySelected: 3, userNames: ['Ann', '', 'Cleo'] });
    const renamed = vi.fn();
    component.renameAttendees.subscribe(renamed);
    // Imitates the event of the Ionic field, from which the component reads `detail.value`. Index
    // 1 is the second attendee.
    row.querySelectorAll('ion-input')[1].dispatchEvent(new CustomEvent('ionInput', { detail: { value: 'Ben' } }));
    expect(renamed).toHaveBeenCalledWith(['Ann', 'Ben', 'Cleo']);
  });
});
