/*
 * Drives the filter modal through its rendered buttons and reads the result that it passes on when
 * it closes. The feedback, analytics and categories services are replaced, while the store is real
 * and supplies the city. Each test opens the modal first, then taps buttons by their text and
 * compares the sections, the tracked events or the result.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { setIcons } from 'app/core/icons';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { of } from 'rxjs';
import { CategoriesService } from '../categories/categories.service';
import { SearchFilterModalComponent } from './search-filter.modal';

/**
 * Has a case for each rule of the choice: categories with and without sub-categories, an admin
 * type, a hidden category and one for events.
 */
const categories = [
  { title: 'Restaurants', type: 'ENTITY', subCategories: [{ title: 'Fine Food' }, { title: 'Bistros' }] },
  { title: 'Drinks', type: 'ENTITY', subCategories: [{ title: 'Rooftops' }] },
  { title: 'Rewards', type: 'ENTITY_ADMIN' },
  { title: 'Secret', type: 'ENTITY', isHidden: true },
  { title: 'Concerts', type: 'EVENT' },
];

describe('filter modal', () => {
  let fixture: ComponentFixture<SearchFilterModalComponent>;
  const closeModal = vi.fn();
  const trackEvent = vi.fn();

  // Sets the city before it creates the component, because the modal takes only the first city
  // that it gets. A second call in the same test replaces the fixture, so the helpers below then
  // read the new modal.
  function open(inputs: object = {}, city = { title: 'Cape Town' }): void {
    TestBed.inject(StoreService).setObject('city', city);
    fixture = TestBed.createComponent(SearchFilterModalComponent);
    Object.entries(inputs).forEach(([name, value]) => fixture.componentRef.setInput(name, value));
    fixture.detectChanges();
  }

  const all = (selector: string) => Array.from(fixture.nativeElement.querySelectorAll(selector) as HTMLElement[]);
  const texts = (selector: string) => all(selector).map((element) => element.textContent!.trim());
  const sections = () => texts('h2');

  // Renders after each tap, so that a later title can be a button that an earlier tap has brought
  // up, such as "Rooftops" after "Drinks". The text has to match exactly, and a missing button
  // makes the test fail.
  function tap(...titles: string[]): void {
    for (const title of titles) {
      all('button, ion-button')
        .find((button) => button.textContent!.trim() === title)!
        .click();
      fixture.detectChanges();
    }
  }

  // The mocked closeModal leaves the modal open, so a test can go on tapping after an answer and
  // ask again.
  function answer(): Record<string, unknown> {
    tap('Filter');
    return closeModal.mock.lastCall![0];
  }

  beforeAll(setIcons);

  beforeEach(() => {
    // The mocks are shared by the tests, so calls from an earlier test would otherwise count in
    // the next.
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: FeedbackService, useValue: { closeModal } },
        { provide: AnalyticsService, useValue: { trackEvent } },
        { provide: CategoriesService, useValue: { categories$: of(categories) } },
      ],
    });
  });

  // The distance section needs both venues and the city "around me": events in that city don't get
  // it, and neither do venues in Cape Town.
  it('shows the filters for events or for venues', () => {
    open({ type: 'EVENT' }, { title: 'around me' });
    expect(sections()).toEqual(['Categories', 'When']);
    open({ hideDistanceFilter: true });
    expect(sections()).toEqual(['Categories', 'Walk Ins', 'Open Now', 'Price', 'Atmosphere', 'Sort By']);
    expect(texts('button')).toEqual(expect.arrayContaining(['Restaurants', 'Drinks', 'Rewards']));
    expect(texts('button')).not.toEqual(expect.arrayContaining(['Closest To Me']));
    open({}, { title: 'around me' });
    expect(sections()[0]).toContain('farthest distance');
  });

  it('allows one category with one sub-category, and drops the cuisine when its section is hidden', () => {
    open({ selectedCategories: ['Restaurants'], selectedSubCategories: ['Bistros'], selectedCuisine: 'Thai' });
    // Compares only the first three, since later sections can have a pressed default, such as
    // "All".
    expect(texts('[aria-pressed=true]').slice(0, 3)).toEqual(['Restaurants', 'Bistros', 'Thai']);

    tap('Fine Food');
    expect(answer()).toMatchObject({ categories: ['Restaurants'], subCategories: ['Fine Food'], cuisine: 'Thai' });
    tap('Drinks');
    expect(sections()).not.toContain('Cuisines');
    expect(answer()).toMatchObject({ categories: ['Drinks'], subCategories: [], cuisine: null });
    // Tapping "Drinks" again deselects it and also drops "Rooftops". With no category and no
    // sub-category chosen, there is no list of sub-categories to show.
    tap('Rooftops', 'Drinks');
    expect(sections()).not.toContain('Sub Categories');
    expect(answer()).toMatchObject({ categories: [], subCategories: [] });
  });

  // The second tap on the price changes nothing and isn't tracked. The second tap on "Thai"
  // deselects it, so it is tracked and the cuisine ends as null.
  it('tracks each choice, but not a second tap that changes nothing', () => {
    open({ selectedCategories: ['Restaurants'] });
    tap('Go wild ($$$$)', 'Go wild ($$$$)', 'Party', 'Recently Added', 'Thai', 'Thai', 'Bistros');
    expect(trackEvent.mock.calls).toEqual([
      ['Filter Applied', { filter: 'Price' }],
      ['Filter Applied', { filter: 'Zadad' }],
      ['Filter Applied', { filter: 'Order By' }],
      ['Cuisine Chosen', { cuisine: 'Thai' }],
      ['Cuisine Chosen', { cuisine: 'Thai' }],
      ['Category', { title: 'Bistros', type: 'Category' }],
    ]);
    expect(answer()).toMatchObject({ price: '4', vibe: 'Party', order: 'createdAt', cuisine: null });
  });

  it('returns a date only if the user has chosen another one', () => {
    // "Today" is already in force, so tapping it leaves the dates as unchanged, which the result
    // expresses as null.
    open({ type: 'EVENT', currentDaySelected: 'Today' });
    tap('Today / Tonight');
    expect(answer()['dateData']).toBeNull();
    tap('This Weekend');
    expect(answer()['dateData']).toEqual({ when: 'Weekend' });
  });
});
