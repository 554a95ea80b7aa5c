import {
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  viewChildren,
} from '@angular/core';
import type { Categories } from 'app/api/models/categories';
import { SharedModule } from 'app/shared/shared.module';
import { whenVisible } from 'app/shared/visibility';
import { CategoryType, categoriesOfBar } from '../categories/category-type';
import { categoryIcon } from './category-icon';

/** A row of categories under a page's header, of which one can be chosen. */
@Component({
  selector: 'categories-bar',
  imports: [SharedModule],
  template: `
    @for (category of shown(); track category.id) {
      <button
        #chip
        type="button"
        tapticClick
        [attr.aria-pressed]="category.title === selected()"
        (click)="select(category)"
      >
        <ion-icon [src]="category.drawing" aria-hidden="true" />
        <span>{{ category.title }}</span>
      </button>
    }
  `,
  styleUrl: './categories-bar.component.scss',
  host: { class: 'icon-row' },
})
export class CategoriesBarComponent {
  readonly categories = input<Categories[] | null>();
  readonly type = input<CategoryType>(CategoryType.ENTITY);
  readonly selectedCategory = input<string | null>();

  /** The title of the chosen category; null if the user has tapped it again. */
  readonly categorySelected = output<string | null>();

  protected readonly shown = computed(() =>
    categoriesOfBar(this.categories() ?? [], this.type()).map((category) => ({
      ...category,
      drawing: categoryIcon(category.icon, this.type()),
    })),
  );
  protected readonly selected = linkedSignal(this.selectedCategory);

  /**
   * The category that the user has tapped. The row doesn't scroll to this category, so that it stays under the finger.
   */
  private tapped?: string | null;

  private readonly chips = viewChildren<ElementRef<HTMLElement>>('chip');

  constructor() {
    const row = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterRenderEffect((onCleanup) => {
      const chosen = this.selectedCategory();
      const position = this.shown().findIndex(({ title }) => title === chosen);
      const [first, chip] = [this.chips()[0], this.chips()[position]].map((ref) => ref?.nativeElement);
      if (chosen !== this.tapped) this.tapped = undefined;
      // A hidden row can't scroll yet.
      if (chip && !this.tapped)
        onCleanup(whenVisible(row, () => (row.scrollLeft = chip.offsetLeft - first.offsetLeft)));
    });
  }

  protected select({ title }: Categories): void {
    this.selected.update((selected) => (selected === title ? null : title));
    this.tapped = this.selected();
    this.categorySelected.emit(this.selected() ?? null);
  }
}
