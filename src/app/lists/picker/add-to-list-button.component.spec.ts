/*
 * Renders the button with a fake list service, and reads its state from `aria-pressed`, as a
 * screen reader would. The tests control the component through the store: `keep` replaces the
 * user's lists with a single one, and `open` sets the sign-in state and creates the button.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { setIcons } from 'app/core/icons';
import { StoreService } from 'app/core/store/store.service';
import { UserPlacesListService } from '../user-places-list.service';
import { AddToListButtonComponent } from './add-to-list-button.component';

describe('AddToListButtonComponent', () => {
  let store: StoreService;
  let fixture: ComponentFixture<AddToListButtonComponent>;
  const fetchUserLists = vi.fn();

  const isSaved = () => (fixture.nativeElement as HTMLElement).querySelector('button')!.ariaPressed;

  async function keep(...venues: string[]): Promise<void> {
    const list = { collectionLink: { items: venues.map((id) => ({ entity: { id } })), nextToken: null } };
    store.setList('userPlacesLists', { items: [{ id: 'ann#1', list }], nextToken: null });
    // `keep` may run before `open`, when there is no component to wait for.
    await fixture?.whenStable();
  }

  async function open(isSignedIn: boolean): Promise<void> {
    // Has to be set before the button is created and awaited, since the button loads nothing until
    // the sign-in state is known.
    store.setKey('authenticated', isSignedIn);
    fixture = TestBed.createComponent(AddToListButtonComponent);
    fixture.componentRef.setInput('entity', { id: 'bar' });
    await fixture.whenStable();
  }

  beforeAll(setIcons);

  beforeEach(() => {
    fetchUserLists.mockReset();
    TestBed.configureTestingModule({
      providers: [{ provide: UserPlacesListService, useValue: { fetchUserLists } }],
    });
    // Has to come after the configuration, because the first injection fixes the providers of the
    // test module.
    store = TestBed.inject(StoreService);
  });

  it('shows whether the venue is in one of the user’s lists', async () => {
    await keep('cafe');
    await open(true);
    expect(isSaved()).toBe('false');
    await keep('cafe', 'bar');
    expect(isSaved()).toBe('true');
    await keep('cafe');
    expect(isSaved()).toBe('false');
    // The lists were in the store before the button was created, so it had no reason to load them.
    expect(fetchUserLists).not.toHaveBeenCalled();
  });

  it.each([true, false])('loads the lists only if the user is signed in: %s', async (isSignedIn) => {
    await open(isSignedIn);
    expect(fetchUserLists).toHaveBeenCalledTimes(isSignedIn ? 1 : 0);
  });
});
