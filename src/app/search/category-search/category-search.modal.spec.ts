/*
 * Renders the category chooser with fake services and uses it as a user would, by tapping tiles
 * and typing in the search bar. Tests look up tiles by the text they show, but expect the answer
 * in `closeModal` to contain the unchanged titles. Inputs decide whether a tap closes the modal or
 * opens a second panel with sub-categories. The helpers query the page again at each call, because
 * the panels change after a tap.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { Categories } from 'app/api/models/categories';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { setIcons } from 'app/core/icons';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { of } from 'rxjs';
import { CategoriesService } from '../categories/categories.service';
import { CategorySearchComponent } from './category-search.modal';

/**
 * The title "drinks" is in lower case to tell it apart from the shown "Drinks". Wine Farms has an
 * empty list of sub-categories and Instagrammable has none at all, which are separate cases in the
 * component.
 */
const categories: Categories[] = [
  { title: 'drinks', type: 'ENTITY', subCategories: [{ title: 'Wine Bars' }, { title: 'Rooftops' }] },
  { title: 'Wine Farms', type: 'ENTITY_ADMIN', subCategories: [] },
  { title: 'Instagrammable', type: 'ENTITY' },
  { title: 'Secret', type: 'ENTITY', isHidden: true },
  { title: 'Comedy', type: 'EVENT' },
];
const all = 'Give Me It All';

describe('category chooser', () => {
  let fixture: ComponentFixture<CategorySearchComponent>;
  const closeModal = vi.fn();
  const trackEvent = vi.fn();

  const element = () => fixture.nativeElement as HTMLElement;
  // Takes the last panel, which is the one with the sub-categories while that is open.
  const panel = () => [...element().querySelectorAll('.tiles')].at(-1)!;
  const tiles = () => [...panel().querySelectorAll('button')];
  const titles = () => tiles().map((tile) => tile.textContent.trim());
  const question = () => element().querySelector('ion-title')!.textContent.trim();
  const field = () => element().querySelector('ion-searchbar')!;

  async function open(inputs: object): Promise<void> {
    fixture = TestBed.createComponent(CategorySearchComponent);
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
  }

  async function tap(title: string): Promise<void> {
    // If no tile has this title, the index is -1 and the click throws, so a missing tile fails the
    // test.
    tiles()[titles().indexOf(title)].click();
    await fixture.whenStable();
  }

  async function type(value: string): Promise<void> {
    // Ionic's search bar reports typed text in the `detail` of its own event, so a plain `input`
    // event wouldn't do.
    field().dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
    await fixture.whenStable();
  }

  beforeAll(setIcons);

  beforeEach(() => {
    // The mocks are shared by all tests, and the checks compare their complete lists of calls, so
    // earlier calls must go.
    vi.resetAllMocks();
    TestBed.configureTestingModule({
      providers: [
        { provide: CategoriesService, useValue: { categories$: of(categories) } },
        { provide: FeedbackService, useValue: { closeModal } },
        { provide: AnalyticsService, useValue: { trackEvent } },
      ],
    });
  });

  // With `subCategory` set, the sub-categories take the place of the main tiles. A tap on Rooftops
  // therefore goes through `choose`, which returns it under `categories` and counts it as
  // "Category".
  it.each([
    ['"All" after a tap on all categories', {}, [all], 'All', []],
    ['the tapped category', {}, ['Drinks'], { categories: ['drinks'] }, ['Category']],
    ['the tapped category of events', { type: 'EVENT' }, ['Comedy'], { categories: ['Comedy'] }, ['Category']],
    [
      'a category without sub-categories',
      { showSubCategories: true },
      ['Wine Farms'],
      { categories: ['Wine Farms'] },
      ['Category'],
    ],
    [
      'a category after a tap on "Any Drinks"',
      { showSubCategories: true },
      ['Drinks', 'Any Drinks'],
      { categories: ['drinks'] },
      ['Category'],
    ],
    [
      'a category and its sub-category',
      { showSubCategories: true },
      ['Drinks', 'Rooftops'],
      { categories: ['drinks'], subCategories: ['Rooftops'] },
      ['Category', 'sub-category'],
    ],
    [
      'a sub-category if only those of one category are offered',
      { subCategory: 'drinks' },
      ['Rooftops'],
      { categories: ['Rooftops'] },
      ['Category'],
    ],
  ])('closes with %s', async (_, inputs, taps, answer, counted) => {
    await open(inputs);
    for (const title of taps) await tap(title);
    // Compares all calls, so closing twice would fail too.
    expect(closeModal.mock.calls).toEqual([[answer]]);
    expect(trackEvent.mock.calls.map(([, properties]) => properties.type)).toEqual(counted);
  });

  // The empty list of Wine Farms still counts as a list, so no other tiles replace it. "All
  // Categories" is not the title of a category, so the chooser falls back to all those it offers.
  it.each([
    ['the sub-categories of the given category', { subCategory: 'drinks' }, ['Wine Bars', 'Rooftops']],
    ['only "all" for a category without sub-categories', { subCategory: 'Wine Farms' }, []],
    [
      'the categories for "All Categories"',
      { subCategory: 'All Categories' },
      ['Drinks', 'Wine Farms', 'Instagram Worthy'],
    ],
  ])('offers %s', async (_, inputs, offered) => {
    await open(inputs);
    expect(titles()).toEqual([all, ...offered]);
  });

  it('finds categories and sub-categories by text, and closes when the user taps one', async () => {
    await open({ showSubCategories: true });
    for (const text of ['WINE', 'wines']) {
      await type(text);
      // Wine Bars comes first because matching sub-categories take the position of their parent,
      // drinks, which itself doesn't match.
      expect(titles()).toEqual([all, 'Wine Bars', 'Wine Farms']);
    }
    // The search compares titles, not displayed names: "worthy" occurs only in "Instagram Worthy",
    // whereas "insta" also matches the title "Instagrammable".
    await type('worthy');
    expect(titles()).toEqual([all]);
    await type('insta');
    expect(titles()).toEqual([all, 'Instagram Worthy']);
    await type('drinks');
    // While there is search text, a tap is final. Drinks closes the modal here, although it has
    // sub-categories and `showSubCategories` is on.
    await tap('Drinks');
    expect(closeModal.mock.calls).toEqual([[{ categories: ['drinks'] }]]);
  });

  it('opens at the current category, and goes back to all categories', async () => {
    await open({ showSubCategories: true, currentCategory: 'drinks' });
    expect([question(), titles()[0], field().disabled]).toEqual(['What kind of drinks?', 'Any Drinks', true]);
    // Going back clears the question and the open category, though the input `currentCategory` is
    // still "drinks".
    element().querySelector<HTMLElement>('ion-button')!.click();
    await fixture.whenStable();
    expect([question(), titles()[0], field().disabled]).toEqual(['In the mood for...', all, false]);
  });
});
