/*
 * Tests the row of category buttons through its rendered DOM, and the choice of icons on its own.
 * The helpers read the buttons afresh on each call, because changed inputs can replace them.
 * Inputs are set through `set`, which waits until the component has rendered again, so the
 * expectations that follow see the new state.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import type { Categories } from 'app/api/models/categories';
import { setIcons } from 'app/core/icons';
import { CategoriesBarComponent } from './categories-bar.component';
import { categoryIcon } from './category-icon';

const categories: Categories[] = [
  { id: '1', title: 'Drinks', type: 'ENTITY' },
  { id: '2', title: 'Comedy', type: 'EVENT' },
  { id: '3', title: 'Secret', type: 'ENTITY', isHidden: true },
  { id: '4', title: 'Sponsored', type: 'ENTITY_ADMIN' },
  { id: '5', title: 'Coffee', type: 'ENTITY' },
];

describe('categories bar', () => {
  let fixture: ComponentFixture<CategoriesBarComponent>;
  const selected = vi.fn();

  const chips = () => [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
  const texts = (elements: Element[]) => elements.map((element) => element.textContent.trim());
  const pressed = () => texts(chips().filter((chip) => chip.ariaPressed === 'true'));
  const set = async (name: string, value: unknown) => {
    fixture.componentRef.setInput(name, value);
    await fixture.whenStable();
  };

  beforeAll(setIcons);

  beforeEach(async () => {
    selected.mockReset();
    fixture = TestBed.createComponent(CategoriesBarComponent);
    fixture.componentInstance.categorySelected.subscribe(selected);
    await set('categories', categories);
  });

  it('shows the categories of its type, also when the city changes', async () => {
    // "Secret" is hidden and "Sponsored" has another type, so two of the four venue categories and
    // no event remain.
    expect(texts(chips())).toEqual(['Drinks', 'Coffee']);
    // Dropping the first category, "Drinks", stands for a city with other categories.
    await set('categories', categories.slice(1));
    expect(texts(chips())).toEqual(['Coffee']);
    await set('type', 'EVENT');
    expect(texts(chips())).toEqual(['Comedy']);
  });

  it('deselects a category on the second tap, and selects the one that the page sets', async () => {
    chips()[1].click();
    await fixture.whenStable();
    expect(pressed()).toEqual(['Coffee']);
    chips()[1].click();
    // The second tap emits null rather than the title, which tells the page that nothing is chosen
    // any more.
    expect(selected.mock.calls).toEqual([['Coffee'], [null]]);

    // A new value from the page replaces the choice made by tapping.
    await set('selectedCategory', 'Drinks');
    expect(pressed()).toEqual(['Drinks']);
    // A hidden category has no button, so selecting it leaves none pressed.
    await set('selectedCategory', 'Secret');
    expect(pressed()).toEqual([]);
  });
});

it('categoryIcon returns the icon of that name, or else the default one for venues or events', () => {
  const venue = categoryIcon(null, 'ENTITY');
  const event = categoryIcon(null, 'EVENT');
  expect(venue).not.toBe(event);
  expect([venue, event]).not.toContain(categoryIcon('jack-o-lantern', 'EVENT'));
  // Hyphens and underscores lead to the same drawing, and the type doesn't matter once a name is
  // known.
  expect(categoryIcon('jack-o-lantern', 'EVENT')).toBe(categoryIcon('jack_o_lantern', 'ENTITY'));
  // No drawing is listed for "sun", so each type falls back to its default.
  expect([categoryIcon('sun', 'ENTITY'), categoryIcon('sun', 'EVENT')]).toEqual([venue, event]);
});
