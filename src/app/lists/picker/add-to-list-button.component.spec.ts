import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { setIcons } from 'app/core/icons';
import { StoreService } from 'app/core/store/store.service';
import { AddToListButtonComponent } from './add-to-list-button.component';

describe('button that saves a venue to a list', () => {
  beforeAll(setIcons);

  it.each([
    { venue: 'a', saved: 'true' },
    { venue: 'b', saved: 'false' },
  ])('tells whether venue $venue is in a list of the user: $saved', ({ venue, saved }) => {
    TestBed.configureTestingModule({ providers: [provideTranslateService()] });
    const list = { collectionLink: { items: [{ entity: { id: 'a' } }], nextToken: null } };
    TestBed.inject(StoreService).setList('userPlacesLists', { items: [{ id: 'ann#1', list }], nextToken: null });
    const fixture = TestBed.createComponent(AddToListButtonComponent);
    fixture.componentRef.setInput('entity', { id: venue });
    fixture.detectChanges();
    expect(fixture.nativeElement.querySelector('button').getAttribute('aria-pressed')).toBe(saved);
  });
});
