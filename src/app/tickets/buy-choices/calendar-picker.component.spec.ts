/*
 * Tests the calendar through its buttons, as a buyer would use it. Each test starts with a new
 * component that shows January 2100 with 'new year' selected. `tap` presses a button by its name,
 * `marked` reads which days are pressed, and `chosen` collects the ids that the component emits,
 * in order.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { Occurence } from 'app/api/models/event';
import { setIcons } from 'app/core/icons';
import { recordedDates } from 'app/shared/event-dates/when-is';
import { CalendarPickerComponent } from './calendar-picker.component';

describe('CalendarPickerComponent', () => {
  let fixture: ComponentFixture<CalendarPickerComponent>;
  let chosen: (string | undefined)[];

  const date = (id: string, startDate: string): Occurence => ({
    id,
    startDate,
    variations: { items: [{ isSoldOut: false }], nextToken: null },
  });
  // 2 January has one date and 9 January has two, at 18:30 and 21:00, so the two days cover both
  // ways of selecting.
  const items = [
    date('new year', '2100-01-02T20:00'),
    date('early', '2100-01-09T18:30'),
    date('late', '2100-01-09T21:00'),
  ];
  const dates = recordedDates({ occurences: { items, nextToken: null } });

  const page = () => fixture.nativeElement as HTMLElement;
  const marked = () => [...page().querySelectorAll('.days [aria-pressed=true]')].map((day) => day.ariaLabel);

  function tap(name: string): void {
    const buttons = [...page().querySelectorAll('button')];
    // Days are found by their label, and buttons without a label by their trimmed text, such as
    // '9:00 PM'. The whole name must match; if no button does, the test fails here.
    buttons.find((button) => name === (button.ariaLabel ?? button.textContent!.trim()))!.click();
    fixture.detectChanges();
  }

  beforeAll(() => {
    setIcons();
    // Does nothing, so that scrolling to an element can't fail where the test's DOM lacks this
    // method.
    HTMLElement.prototype.scrollIntoView = () => undefined;
  });

  beforeEach(() => {
    fixture = TestBed.createComponent(CalendarPickerComponent);
    chosen = [];
    // Subscribed before the inputs are set, so an unwanted event during the first render would be
    // collected too.
    fixture.componentInstance.hasSelectedOccurence.subscribe(({ occurence }) => chosen.push(occurence.id));
    fixture.componentRef.setInput('occurences', dates);
    fixture.componentRef.setInput('selectedOccurence', dates[0]);
    fixture.detectChanges();
  });

  it('selects the only date of a day at once, and asks for the time if there are several', () => {
    expect(marked()).toEqual(['Sat 2 Jan']);
    tap('Sat 9 Jan');
    // The day is marked at once, but nothing is emitted yet, because it has two dates. Tapping the
    // time then emits 'late', and 2 January emits 'new year' without asking. The
    // `selectedOccurence` input doesn't change in this test, so the marks come from the
    // component's own state.
    expect([marked(), chosen]).toEqual([['Sat 9 Jan'], []]);
    tap('9:00 PM');
    tap('Sat 2 Jan');
    expect([marked(), chosen]).toEqual([['Sat 2 Jan'], ['late', 'new year']]);
  });

  it('stays at the visible month when the event is reloaded', () => {
    tap('Next month');
    // A reload is imitated by a new object with the same day. The component compares the day as a
    // string, so the month isn't reset; if it depended on the object, the heading would go back to
    // January.
    fixture.componentRef.setInput('selectedOccurence', { ...dates[0] });
    fixture.detectChanges();
    expect(page().querySelector('h2')!.textContent).toBe('February 2100');
  });
});
