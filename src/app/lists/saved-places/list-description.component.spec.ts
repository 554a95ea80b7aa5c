import { signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import type { PlaceCollection } from 'app/api/models/place-collection';
import { UserPlacesListService } from '../user-places-list.service';
import { ListDescription } from './list-description.component';
import { SharedText } from './shared-text';
import { ShownList } from './shown-list';

describe('ListDescription', () => {
  const updateUserList = vi.fn();
  const readDescription = vi.fn();
  const list = signal<PlaceCollection>({ description: 'Old' });
  let fixture: ComponentFixture<ListDescription>;

  const field = () => fixture.nativeElement.querySelector('ion-textarea') as HTMLIonTextareaElement;

  async function type(value: string): Promise<void> {
    field().dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
    await fixture.whenStable();
  }

  beforeEach(async () => {
    updateUserList.mockReset();
    readDescription.mockReset().mockResolvedValue({ description: 'Old' });
    list.set({ description: 'Old' });
    const save = async (_change: unknown, write: (shown: object) => Promise<PlaceCollection | false>) => {
      const written = await write({});
      if (written) list.set(written);
      return !!written;
    };
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: ShownList, useValue: { list, save, isMember: () => true, description: new SharedText() } },
        { provide: UserPlacesListService, useValue: { updateUserList, readDescription } },
      ],
    });
    fixture = TestBed.createComponent(ListDescription);
    await fixture.whenStable();
  });

  it('is saved at once when the user leaves, and only if it has changed', async () => {
    await type('New');
    expect(updateUserList).not.toHaveBeenCalled();
    fixture.destroy();
    await vi.waitFor(() => expect(updateUserList.mock.calls).toEqual([[{}, { description: 'New' }]]));
  });

  it('gives way to what a friend writes, once the user has taken back what was typed', async () => {
    await type('New');
    await type('Old');
    list.set({ description: 'By a friend' });
    await fixture.whenStable();
    expect(field().value).toBe('By a friend');
    fixture.destroy();
    expect(updateUserList).not.toHaveBeenCalled();
  });

  it('stays in its field until it could be saved', async () => {
    updateUserList.mockResolvedValueOnce(false).mockResolvedValueOnce(true);
    await type('New');
    for (const stored of ['Old', 'New']) {
      field().dispatchEvent(new CustomEvent('ionBlur'));
      await fixture.whenStable();
      expect([field().value, list().description]).toEqual(['New', stored]);
    }
  });
});
