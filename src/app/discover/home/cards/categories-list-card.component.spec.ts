/*
 * Checks what a double tap on the card does, from the button to the modal, the tab and the counted
 * events. The store holds four categories, with and without sub-categories, for venues and for
 * events. Each row fakes the answer of the modal, taps twice and expects the effects of a single
 * tap.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import type { Categories } from 'app/api/models/categories';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { EventBusService } from 'app/core/event-bus.service';
import { setIcons } from 'app/core/icons';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import type { CategoryChoice } from 'app/search/category-search/category-choice';
import { ImageCacheService } from 'app/shared/media/image-cache.service';
import { CategoriesListCardComponent } from './categories-list-card.component';

/**
 * Without `parts` the list of sub-categories is empty, and a tap then opens the tab directly
 * instead of the modal.
 */
const pinned = (title: string, type: string, ...parts: string[]): Categories => ({
  id: title,
  title,
  type,
  pinToDiscover: true,
  subCategories: parts.map((part) => ({ title: part })),
});

describe('CategoriesListCardComponent', () => {
  const openModal = vi.fn();
  const navigateForward = vi.fn();
  const trackEvent = vi.fn();
  let fixture: ComponentFixture<CategoriesListCardComponent>;

  // Takes the first button whose text contains `text`, so the titles of the categories must not
  // contain each other.
  const button = (text: string) =>
    [...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('button, ion-button')].find((element) =>
      element.textContent.includes(text),
    )!;

  beforeAll(setIcons);

  beforeEach(async () => {
    // The reset also removes the faked results, so `navigateForward` needs its promise again
    // before each test. `openModal` gets its answer in the test itself.
    vi.resetAllMocks();
    navigateForward.mockResolvedValue(true);
    TestBed.configureTestingModule({
      providers: [
        { provide: FeedbackService, useValue: { openModal } },
        { provide: NavController, useValue: { navigateForward } },
        { provide: ImageCacheService, useValue: { load: () => Promise.resolve(null) } },
        { provide: AnalyticsService, useValue: { trackEvent } },
      ],
    });
    TestBed.inject(StoreService).setObject('categories', [
      pinned('Drinks', 'ENTITY', 'Gin Bars'),
      pinned('Wine Farms', 'ENTITY_ADMIN'),
      pinned('Live Music', 'EVENT', 'Jazz'),
      pinned('Festivals', 'EVENT_ADMIN'),
    ]);
    fixture = TestBed.createComponent(CategoriesListCardComponent);
    await fixture.whenStable();
  });

  // A row holds the button's text, the end of the test's name, the type given to the modal or null
  // if none opens, the user's choice, the tab or null, its query parameters, and the properties of
  // the counted events.
  it.each<[string, string, string | null, CategoryChoice | undefined, string | null, object, object[]]>([
    [
      'Wine Farms',
      'the places tab once',
      null,
      undefined,
      'places',
      { category: 'Wine Farms' },
      [{ category: 'Wine Farms' }],
    ],
    [
      'Festivals',
      'the events tab once',
      null,
      undefined,
      'events',
      { category: 'Festivals' },
      [{ category: 'Festivals' }],
    ],
    [
      'Drinks',
      'one modal, then the places tab with the chosen category',
      'ENTITY',
      { categories: ['Drinks'] },
      'places',
      { category: 'Drinks' },
      [{ category: 'Drinks' }, { category: 'Drinks', subCategory: null }],
    ],
    [
      'Live Music',
      'one modal, then the events tab with the chosen subcategory',
      'EVENT',
      { categories: ['Live Music'], subCategories: ['Jazz'] },
      'events',
      { category: 'Live Music', subCategory: 'Jazz' },
      [{ category: 'Live Music' }, { category: 'Live Music', subCategory: 'Jazz' }],
    ],
    ['Drinks', 'one modal, and no tab without a choice', 'ENTITY', undefined, null, {}, [{ category: 'Drinks' }]],
    [
      'See All',
      'one modal, then the places tab with all categories',
      'ENTITY',
      'All',
      'places',
      {},
      [{ category: null, subCategory: null }],
    ],
    [
      'Live Music',
      'one modal, then the events tab with all categories',
      'EVENT',
      'All',
      'events',
      {},
      [{ category: 'Live Music' }, { category: null, subCategory: null }],
    ],
  ])('on a double tap on %s, opens %s', async (text, _, type, choice, tab, queryParams, counted) => {
    openModal.mockResolvedValue(choice);
    const clear = vi.fn();
    TestBed.inject(EventBusService).subscribe('all:wanted', clear);
    button(text).click();
    // The second tap comes while the first is still being handled, so it must neither open nor
    // count anything.
    button(text).click();
    // After a choice in the modal, the last event is counted once the tab has opened, so waiting
    // for it also waits for the navigation.
    await vi.waitFor(() => expect(trackEvent.mock.calls.map(([, properties]) => properties)).toEqual(counted));
    expect(openModal.mock.calls.map(([, inputs]) => inputs.type)).toEqual(type ? [type] : []);
    // Only the choice of all categories is announced on the bus, with the type that the modal was
    // opened for.
    expect(clear.mock.calls).toEqual(choice === 'All' ? [[type]] : []);
    expect(navigateForward.mock.calls).toEqual(tab ? [[['tabs', 'tabs', tab], { queryParams }]] : []);
  });
});
