import { signal } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import type { PlaceCollection } from 'app/api/models/place-collection';
import { UserPlacesListService } from '../user-places-list.service';
import { ListDescription } from './list-description.component';
import { ShownList } from './shown-list';

describe('ListDescription', () => {
  const updateUserList = vi.fn();
  const list = signal<PlaceCollection>({ description: 'Old' });
  let fixture: ComponentFixture<ListDescription>;

  const field = () => fixture.nativeElement.querySelector('ion-textarea') as HTMLIonTextareaElement;

  async function type(value: string): Promise<void> {
    field().dispatchEvent(new CustomEvent('ionInput', { detail: { value } }));
    await fixture.whenStable();
  }

  beforeEach(async () => {
    updateUserList.mockReset();
    list.set({ description: 'Old' });
    const save = async (change: (shown: PlaceCollection) => PlaceCollection, write: (shown: object) => unknown) => {
      const isSaved = await write({});
      if (isSaved) list.update(change);
      return isSaved;
    };
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: ShownList, useValue: { list, save, isMember: () => true } },
        { provide: UserPlacesListService, useValue: { updateUserList } },
      ],
    });
    fixture = TestBed.createComponent(ListDescription);
    await fixture.whenStable();
  });

  it('is saved at once when the user leaves, and only if it has changed', async () => {
    await type('New');
    expect(updateUserList).not.toHaveBeenCalled();
    fixture.destroy();
    expect(updateUserList.mock.calls).toEqual([[{}, { description: 'New' }]]);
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
