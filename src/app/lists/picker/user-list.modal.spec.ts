/*
 * Renders the modal's content with fake services, and checks which rows are disabled and with
 * which result the modal closes. `open` puts one list per given number into the store, with that
 * many places, and `tap` clicks an element and waits for the outcome. The expected closings are
 * written as the argument lists of `dismiss`, so an empty array means that the modal stays open.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { SessionService } from 'app/auth/session.service';
import { AnalyticsService } from 'app/core/analytics/analytics.service';
import { setIcons } from 'app/core/icons';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { PlacesInListsService } from '../places-in-lists.service';
import { UserPlacesListService } from '../user-places-list.service';
import { UserListModalComponent } from './user-list.modal';

const venue = { id: 'bar', title: 'The Blue Room' };

describe('UserListModalComponent', () => {
  let fixture: ComponentFixture<UserListModalComponent>;
  const addToList = vi.fn();
  const createList = vi.fn();
  const createListPrompt = vi.fn();
  const dismiss = vi.fn();

  const rows = () => [...(fixture.nativeElement as HTMLElement).querySelectorAll<HTMLElement>('ion-item')];

  async function open(entity: object | undefined, ...counts: number[]): Promise<void> {
    const items = counts.map((count) => {
      // The places need no venue, since the component only counts them to find out whether a list
      // is full.
      const places = Array.from({ length: count }, (_, i) => ({ id: `${i}` }));
      const list = { id: `${count}`, title: `List of ${count}`, collectionLink: { items: places, nextToken: null } };
      return { id: `ann#${count}`, list };
    });
    TestBed.inject(StoreService).setList('userPlacesLists', { items, nextToken: null });
    fixture = TestBed.createComponent(UserListModalComponent);
    fixture.componentRef.setInput('entity', entity);
    // Puts the component into an `ion-modal` element whose `dismiss` is the mock, so that closing
    // shows up as a call with the modal's result.
    const modal = Object.assign(document.createElement('ion-modal'), { dismiss });
    modal.append(fixture.nativeElement as HTMLElement);
    await fixture.whenStable();
  }

  async function tap(button: HTMLElement | null): Promise<void> {
    button!.click();
    await fixture.whenStable();
  }

  beforeAll(setIcons);

  beforeEach(() => {
    vi.resetAllMocks();
    // The reset above removes this result too, so it has to be set again for each test.
    dismiss.mockResolvedValue(true);
    const lists = { fetchUserLists: () => Promise.resolve(), createList, createListPrompt };
    TestBed.configureTestingModule({
      providers: [
        { provide: AnalyticsService, useValue: { trackEvent: () => undefined } },
        { provide: FeedbackService, useValue: { whileLoading: (_: string, work: () => unknown) => work() } },
        { provide: PlacesInListsService, useValue: { addToList } },
        { provide: SessionService, useValue: { isRecordUnread: () => false } },
        { provide: UserPlacesListService, useValue: lists },
      ],
    });
  });

  it('lets the user add a venue to a list of 19 places, but not of 20', async () => {
    await open(venue, 19, 20);
    const isDisabled = rows().map((row) => (row as HTMLIonItemElement).disabled);
    // There are three values for two lists, because the first row isn't a list. The list of 19 has
    // room for one more place, and the list of 20 is full.
    expect(isDisabled).toEqual([false, false, true]);
  });

  it.each([
    { name: 'true if the place was added', entry: { id: 'new' } },
    { name: 'false if adding the place fails', entry: null },
  ])('closes with $name', async ({ entry }) => {
    addToList.mockResolvedValue(entry);
    await open(venue, 3);
    // Row 0 isn't a list, so row 1 is the list with 3 places.
    await tap(rows()[1]);
    expect(addToList).toHaveBeenCalledWith(expect.objectContaining({ id: '3' }), venue);
    // Comparing all calls also proves that the modal closes only once. A null entry becomes false,
    // so the modal closes after a failure as well.
    expect(dismiss.mock.calls).toEqual([[!!entry]]);
  });

  it.each([
    { name: 'closes if it holds the venue', entity: venue, isCreated: true, answers: [[true]] },
    { name: 'stays open to show it', entity: undefined, isCreated: true, answers: [] },
    { name: 'closes if that failed', entity: undefined, isCreated: false, answers: [[false]] },
  ])('after creating a list, $name', async ({ entity, isCreated, answers }) => {
    createListPrompt.mockResolvedValue('Friday');
    createList.mockResolvedValue(isCreated);
    await open(entity);
    await tap((fixture.nativeElement as HTMLElement).querySelector('my-things ion-button'));
    // The venue is passed on even if it is undefined, so one expectation fits all three rows.
    expect(createList.mock.calls).toEqual([['Friday', entity]]);
    expect(dismiss.mock.calls).toEqual(answers);
  });
});
