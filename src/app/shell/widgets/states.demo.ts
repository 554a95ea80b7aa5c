/*
 * Holds the data and handlers for a template with empty, error and loading states and other page
 * parts. A search doesn't use the network: `searchNearby` puts the fixed venues into `nearby`
 * after a delay. `say` reports an action of the template as a short toast.
 */
import { Component, inject, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { HeaderScrollShowDirective } from 'app/shared/directives/header-scroll-show.directive';
import { ReadMoreComponent } from 'app/shared/page/read-more.component';
import { ZelkSectionComponent } from 'app/shared/page/zelk-section.component';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import { SleekLoaderComponent } from 'app/shared/states/sleek-loader.component';

/**
 * The last title is much longer than the others, which shows how a layout copes with it. The
 * second one contains an ampersand.
 */
const venues = [
  { title: 'The Blue Room', kind: 'Cocktails', picture: 'cocktail the blue room.jpg' },
  { title: 'Salt & Ember', kind: 'Grill', picture: 'grill salt ember.jpg' },
  { title: 'Plum Tree Bakery', kind: 'Coffee and cake', picture: 'bakery plum tree.jpg' },
  { title: 'Marigold Kitchen and Courtyard Garden', kind: 'Brunch', picture: 'brunch marigold.jpg' },
];

@Component({
  selector: 'states-demo',
  imports: [
    SharedModule,
    FormsModule,
    EmptyStateComponent,
    ErrorTypeComponent,
    HeaderScrollShowDirective,
    ReadMoreComponent,
    SkeletonListComponent,
    SleekLoaderComponent,
    ZelkSectionComponent,
  ],
  templateUrl: './states.demo.html',
  styleUrl: './states.demo.scss',
})
export class StatesDemo {
  private readonly feedback = inject(FeedbackService);

  protected readonly venues = venues;
  protected readonly term = signal('');
  /**
   * Empty until the first search has ended. Its type is derived from `venues`, so a new field
   * there applies here too.
   */
  protected readonly nearby = signal<typeof venues>([]);
  /**
   * The blank line splits the text into two paragraphs. The other pieces are joined without a
   * break, so each needs its own space at the end.
   */
  protected readonly description =
    'A small room behind a blue door, with a long bar and a piano that somebody always plays.\n\n' +
    'Come early for the seats by the window, stay late for the house gin. ' +
    'On Thursdays the band begins at nine and the kitchen keeps the oysters coming until they are gone.';

  protected searchNearby(): void {
    // The wait of 800 ms leaves the page in its state before the result for a moment. A second
    // search sets the same array again, which the signal doesn't treat as a change.
    setTimeout(() => this.nearby.set(venues), 800);
  }

  protected say(what: string): void {
    void this.feedback.showToast(what, { duration: 1500 });
  }
}
