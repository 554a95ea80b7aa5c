/*
 * Tests the description field against a real `SharedText`, with a stubbed list and backend. Typed
 * text goes through the field's events into `SharedText`, and from there through the component's
 * save into the `list` signal. The tests compare these two places with what the field shows, after
 * leaving, failing, going offline and reopening the page.
 */
import { signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { ErrorType } from 'app/api/error-type';
import type { PlaceCollection } from 'app/api/models/place-collection';
import { StoreService } from 'app/core/store/store.service';
import { UserPlacesListService } from '../user-places-list.service';
import { ListDescription } from './list-description.component';
import { SharedText } from './shared-text';
import { ShownList } from './shown-list';

describe('ListDescription', () => {
  const saveDescription = vi.fn();
  const tell = vi.fn();
  const list = signal<PlaceCollection>({ description: 'Old' });
  let text: SharedText;
  let fixture: ComponentFixture<ListDescription>;

  const field = () => fixture.nativeElement.querySelector('ion-textarea') as HTMLIonTextareaElement;

  async function type(value: string): Promise<void> {
    field().dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
    await fixture.whenStable();
  }

  beforeEach(async () => {
    // The backend holds "Old" and stores whatever the component's callback makes of it, so the
    // typed text is joined with "Old" before it comes back.
    saveDescription.mockReset().mockImplementation(async (_id, change) => ({ description: change('Old') }));
    tell.mockReset();
    list.set({ description: 'Old' });
    // Imitates saving a list: the result of `write` replaces the list, and false leaves it as it
    // was. The optimistic change is ignored, so `list` shows only what was really saved.
    const save = async (
      _change: unknown,
      write: (shown: object) => Promise<PlaceCollection | false>,
      isQuiet: () => boolean,
    ) => {
      // `isQuiet` must be asked after this write, because the write itself counts the failure on
      // which the answer depends.
      const written = await write({});
      if (written) list.set(written);
      else if (!isQuiet()) tell();
      return !!written;
    };
    text = new SharedText(signal(null));
    TestBed.configureTestingModule({
      providers: [
        {
          provide: ShownList,
          useValue: { list, save, isMember: () => true, isChanging: () => false, description: text },
        },
        { provide: UserPlacesListService, useValue: { saveDescription } },
      ],
    });
    fixture = TestBed.createComponent(ListDescription);
    await fixture.whenStable();
  });

  it('saves a changed text at once when the user leaves', async () => {
    await type('New');
    expect(saveDescription).not.toHaveBeenCalled();
    // Leaving saves without the typing pause of 2000 ms, which hasn't passed yet.
    fixture.destroy();
    await vi.waitFor(() => expect(list().description).toBe('New'));
  });

  it('shows a friend’s text after the user has undone their own change', async () => {
    await type('New');
    await type('Old');
    list.set({ description: 'By a friend' });
    await fixture.whenStable();
    expect(field().value).toBe('By a friend');
    fixture.destroy();
    expect(saveDescription).not.toHaveBeenCalled();
  });

  it('keeps the text in the field until it is saved', async () => {
    saveDescription.mockResolvedValueOnce(ErrorType.ERROR);
    await type('New');
    // The first blur fails, so the list keeps "Old" while the field keeps "New". The second blur
    // sends the same text again and succeeds.
    for (const stored of ['Old', 'New']) {
      field().dispatchEvent(new CustomEvent('ionBlur'));
      await fixture.whenStable();
      expect([field().value, list().description]).toEqual(['New', stored]);
    }
  });

  it('retries until the latest text is saved, and reports only the first failure', async () => {
    vi.useFakeTimers();
    // The first failure raises the count to 1, which is not above 1, so it is told. The second
    // raises it to 2 and stays quiet. The retry then gets the default answer and saves "Newer".
    saveDescription.mockResolvedValueOnce(ErrorType.NETWORK).mockResolvedValueOnce(ErrorType.ERROR);
    for (const typed of ['New', 'Newer']) {
      // Typing straight into `SharedText` starts no typing pause, so only the blur and the later
      // retry can cause a save.
      text.type(typed, 'Old');
      await vi.advanceTimersByTimeAsync(0);
      field().dispatchEvent(new CustomEvent('ionBlur'));
    }
    await vi.advanceTimersByTimeAsync(0);
    expect([text.typed(), list().description, tell.mock.calls.length]).toEqual(['Newer', 'Old', 1]);
    await vi.advanceTimersByTimeAsync(10_000);
    expect([text.typed(), list().description, tell.mock.calls.length]).toEqual([null, 'Newer', 1]);
    vi.useRealTimers();
  });

  it('waits for the connection without a toast, even after the user has left the page', async () => {
    const store = TestBed.inject(StoreService);
    // When offline, `save` returns before it calls the backend or the list, so nothing can fail
    // and no toast is due.
    store.setKey('isOffline', true);
    await type('New');
    field().dispatchEvent(new CustomEvent('ionBlur'));
    expect(text.typed()).toBe('New');
    fixture.destroy();
    expect(saveDescription).not.toHaveBeenCalled();
    store.setKey('isOffline', false);
    await vi.waitFor(() => expect(list().description).toBe('New'));
    expect(tell).not.toHaveBeenCalled();
  });

  it('shows a friend’s text if the user’s own text was saved despite a lost response', async () => {
    // The new component must find "New" already typed and already in the list. Its first save then
    // sees that both are equal and forgets the typed text, so the friend's later text isn't hidden
    // behind it.
    fixture.destroy();
    text.type('New', 'Old');
    list.set({ description: 'New' });
    fixture = TestBed.createComponent(ListDescription);
    await fixture.whenStable();
    list.set({ description: 'By a friend' });
    await fixture.whenStable();
    expect(field().value).toBe('By a friend');
    fixture.destroy();
    expect(saveDescription).not.toHaveBeenCalled();
  });
});
