/*
 * Runs the modal with a real template but replaced services, so that each test reads the page as a
 * user would and then checks what `closeModal` receives. Unless a test removes it, the stored
 * preference says that the introduction has been read. `open` creates a modal, `choose` fakes the
 * answer of the list of places, and `tap` waits until the page has settled.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { preferences } from 'app/core/device/preferences';
import { setIcons } from 'app/core/icons';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { GeolocationService } from 'app/location/geolocation.service';
import { CategoriesService } from 'app/search/categories/categories.service';
import { of } from 'rxjs';
import { BetweenFriendsSearchModalComponent } from './between-friends-search.modal';

const [soho, camden, hackney] = ['Soho', 'Camden', 'Hackney'].map((title) => ({ title }));
/**
 * The result must hand on this position unchanged, with its timestamp.
 */
const position = { lat: 51.5, lon: -0.1, timestamp: new Date() };
/**
 * Only the first two may be offered: "Secret" is hidden and "Comedy" is a category of events.
 */
const categories = [
  { title: 'Drinks', type: 'ENTITY' },
  { title: 'Wine Farms', type: 'ENTITY_ADMIN' },
  { title: 'Secret', type: 'ENTITY', isHidden: true },
  { title: 'Comedy', type: 'EVENT' },
];

describe('BetweenFriendsSearchModalComponent', () => {
  let fixture: ComponentFixture<BetweenFriendsSearchModalComponent>;
  const openModal = vi.fn();
  const closeModal = vi.fn();
  const getCurrentPosition = vi.fn();

  const element = () => fixture.nativeElement as HTMLElement;
  const texts = (selector: string) => [...element().querySelectorAll(selector)].map((e) => e.textContent.trim());
  const footer = () => element().querySelector<HTMLElement>('ion-footer ion-button');
  // Keeps the labels that start with a digit, which are the chosen places, such as "2. Hackney".
  const rows = () => texts('ion-label').filter((text) => /^\d/.test(text));

  async function open(): Promise<void> {
    fixture = TestBed.createComponent(BetweenFriendsSearchModalComponent);
    await fixture.whenStable();
  }

  async function tap(button: HTMLElement | null): Promise<void> {
    button!.click();
    await fixture.whenStable();
  }

  // The answer must be set before the tap, since the tap opens the list at once. Undefined stands
  // for a list closed without a choice.
  async function choose(places: object | undefined): Promise<void> {
    openModal.mockResolvedValue(places);
    await tap(element().querySelector('ion-item[button]'));
  }

  beforeAll(setIcons);

  beforeEach(async () => {
    // Also drops the answers set by the previous test, so that `getCurrentPosition` gives
    // undefined unless a test sets it.
    vi.resetAllMocks();
    await preferences.set('between-friends', 'true');
    TestBed.configureTestingModule({
      providers: [
        { provide: CategoriesService, useValue: { categories$: of(categories) } },
        { provide: FeedbackService, useValue: { openModal, closeModal } },
        { provide: GeolocationService, useValue: { getCurrentPosition } },
      ],
    });
  });

  it('shows the introduction until the user has confirmed it', async () => {
    await preferences.remove('between-friends');
    await open();
    expect(element().querySelector('ion-list')).toBeNull();
    // The first modal was never confirmed, so this second one must still show the introduction.
    // Only the tap on its button saves the preference, which the third modal reads.
    await open();
    await tap(footer());
    expect(element().querySelector('ion-list')).not.toBeNull();
    expect(closeModal).not.toHaveBeenCalled();
    await open();
    expect(element().querySelector('ion-list')).not.toBeNull();
  });

  it('returns the places, even while the user’s position is unknown', async () => {
    // This promise never settles, which keeps `start` waiting for the position during the whole
    // test.
    getCurrentPosition.mockReturnValue(new Promise(() => undefined));
    await open();
    expect(footer()).toBeNull();
    await choose([soho, camden]);
    await choose([hackney, camden]);
    // The list got the choice as it was before its second opening, not the one that it then
    // returned.
    expect(openModal.mock.lastCall![1]).toMatchObject({ chosen: [soho, camden] });
    await choose(undefined);
    expect(rows()).toEqual(['2. Hackney', '3. Camden']);
    await tap(element().querySelector('ion-item ion-button'));
    // Removing Hackney moves Camden up from 3 to 2, because the numbers follow the order of the
    // list.
    expect(rows()).toEqual(['2. Camden']);
    await tap(footer());
    // `toEqual` ignores properties that are undefined, so the missing position and category
    // needn't be listed here.
    expect(closeModal.mock.calls).toEqual([[{ locations: [camden] }]]);
  });

  it('returns the user’s position and a category of venues', async () => {
    getCurrentPosition.mockResolvedValue(position);
    await open();
    await choose([soho]);
    expect(texts('filter-section button')).toEqual(['Drinks', 'Wine Farms']);
    await tap(element().querySelector('filter-section button'));
    // The category must survive a second tap on the section's first button: the result still names
    // "Drinks".
    await tap(element().querySelector('filter-section button'));
    await tap(footer());
    expect(closeModal.mock.calls).toEqual([[{ locations: [soho], userLocation: position, category: 'Drinks' }]]);
  });
});
