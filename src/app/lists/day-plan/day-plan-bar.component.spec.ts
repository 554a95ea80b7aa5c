/*
 * Tests the bar with the real store but with mocks for the alert and for creating the list. Each
 * test sets the plan in the store, lets the fake clock run past the delay of 400 ms, presses
 * buttons by their icon and then reads the store. `wait` has to run before the bar is examined,
 * because it both advances the clock and renders.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { setIcons } from 'app/core/icons';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { DayPlanBar } from './day-plan-bar.component';
import { DayPlanService } from './day-plan.service';

const ann = { id: 'ann' };
const places = (...ids: string[]) => ids.map((id) => ({ id, title: id }));

describe('DayPlanBar', () => {
  let fixture: ComponentFixture<DayPlanBar>;
  let store: StoreService;
  // Shared by all tests, so `beforeEach` resets their calls and results.
  const createDayPlan = vi.fn();
  const presentYesNoAlert = vi.fn();

  const bar = () => fixture.nativeElement.querySelector('.bar') as HTMLElement | null;
  // Needs a visible bar: before the delay has passed, `bar()` is null and this throws.
  const press = (icon: string) => (bar()!.querySelector(`ion-button:has([name=${icon}])`) as HTMLElement).click();
  async function wait(milliseconds: number): Promise<void> {
    // The async variant also lets pending promises continue, so `wait(0)` is enough to finish a
    // click handler that awaits a mock.
    await vi.advanceTimersByTimeAsync(milliseconds);
    fixture.detectChanges();
  }

  beforeAll(setIcons);

  beforeEach(() => {
    vi.useFakeTimers();
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: FeedbackService, useValue: { presentYesNoAlert } },
        { provide: DayPlanService, useValue: { createDayPlan } },
      ],
    });
    store = TestBed.inject(StoreService);
    // Set before the component is created, so its delay starts with each test.
    store.setKey('planning-day-active', true);
    fixture = TestBed.createComponent(DayPlanBar);
    fixture.detectChanges();
  });

  afterEach(() => vi.useRealTimers());

  it('appears after 400 ms, unless planning has ended by then', async () => {
    // One millisecond before the bar would appear. The long wait afterwards shows that the timer
    // was cancelled and not just late.
    await wait(399);
    store.setKey('planning-day-active', false);
    await wait(1000);
    expect(bar()).toBeNull();
    store.setKey('planning-day-active', true);
    await wait(400);
    expect(bar()).not.toBeNull();
  });

  it.each([
    { user: null, plan: places('a', 'b'), text: 'Add venues to your day plan...' },
    { user: ann, plan: null, text: 'Add venues to your day plan...' },
    { user: ann, plan: places(), text: '0 places' },
    { user: ann, plan: places('a'), text: '1 place' },
    { user: ann, plan: places('a', 'b', 'c'), text: '3 places' },
  ])('shows "$text"', async ({ user, plan, text }) => {
    store.setObject('currentUser', user);
    store.setObject('day-plan-list', plan);
    await wait(400);
    expect(bar()!.textContent!.trim()).toBe(text);
  });

  it('continues planning if creating the list fails', async () => {
    createDayPlan.mockResolvedValue(false);
    store.setObject('day-plan-list', places('a'));
    await wait(400);
    press('checkmark');
    // Checked without waiting: planning must end during the click itself, before the list is
    // created.
    expect(store.getKey('planning-day-active')).toBe(false);
    await wait(0);
    expect(store.getKey('planning-day-active')).toBe(true);
    expect(store.getObject('day-plan-list')).toEqual(places('a'));
  });

  it.each([
    { name: 'keeps the plan if the user declines', plan: places('a'), answer: false, left: places('a') },
    { name: 'discards the plan if the user confirms', plan: places('a'), answer: true, left: null },
    { name: 'discards an empty plan without asking', plan: places(), answer: undefined, left: null },
  ])('on close, $name', async ({ plan, answer, left }) => {
    presentYesNoAlert.mockResolvedValue(answer);
    store.setObject('day-plan-list', plan);
    await wait(400);
    press('close');
    // A second tap while the question is open must not ask again.
    press('close');
    await wait(0);
    // The plans here have one place or none, so their length equals the expected number of
    // questions.
    expect(presentYesNoAlert).toHaveBeenCalledTimes(plan.length);
    // Planning goes on exactly if the plan is left: `!!left` is true for the kept places and false
    // for null.
    expect([store.getKey('planning-day-active'), store.getObject('day-plan-list')]).toEqual([!!left, left]);
  });

  it('ends an empty plan without making a list', async () => {
    store.setObject('day-plan-list', places());
    await wait(400);
    press('checkmark');
    await wait(0);
    expect(createDayPlan).not.toHaveBeenCalled();
    expect([store.getKey('planning-day-active'), store.getObject('day-plan-list')]).toEqual([false, null]);
  });
});
