/*
 * Lets the user tap any number of categories and stores the titles of the selected ones on the
 * device. The list arrives through the service's stream, which the constructor prompts with
 * getCategories; the selection lives only in this page until done saves it and opens the
 * confirmation page.
 */
import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavController } from '@ionic/angular/nav-controller';
import type { Categories } from 'app/api/models/categories';
import { preferences } from 'app/core/device/preferences';
import { CategoriesService } from 'app/search/categories/categories.service';
import { SharedModule } from 'app/shared/shared.module';
import { StepComponent } from './step.component';

/** Asks for the categories that the user likes. */
@Component({
  selector: 'categories-select',
  imports: [SharedModule, StepComponent],
  templateUrl: './categories.page.html',
  styleUrl: './categories.page.scss',
})
export class CreateUserCategoriesPage {
  private readonly categoriesService = inject(CategoriesService);
  private readonly navigation = inject(NavController);

  protected readonly categories = toSignal(this.categoriesService.allCategories$);
  /** The selected categories, in the order in which they were tapped. */
  protected readonly selectedCategories = signal<Categories[]>([]);

  constructor() {
    void this.categoriesService.getCategories();
  }

  protected select(category: Categories): void {
    // Builds a new array, because a signal does not notify its readers if it gets the same one
    // back. With A and B selected, a tap on A leaves B, and another tap gives B, A. Categories are
    // compared by identity, not by title.
    this.selectedCategories.update((selected) =>
      selected.includes(category) ? selected.filter((other) => other !== category) : [...selected, category],
    );
  }

  protected done(): void {
    const titles = this.selectedCategories().map(({ title }) => title);
    void preferences.setJson('zelk-categories', titles);
    void this.navigation.navigateForward('create-user/confirmation');
  }
}
