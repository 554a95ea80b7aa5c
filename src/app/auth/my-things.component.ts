import { Component, TemplateRef, afterRenderEffect, contentChild, inject, input, output } from '@angular/core';
import type { PagedList } from 'app/api/models/paged-list';
import { firstContentShown } from 'app/core/first-content';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { NextPageComponent } from 'app/shared/lists/next-page.component';
import { SharedModule } from 'app/shared/shared.module';
import { SignInFirstService } from 'app/shared/sign-in-first.service';
import { ErrorTypeComponent } from 'app/shared/states/error-type.component';
import { SkeletonListComponent } from 'app/shared/states/skeleton-list.component';
import { SessionService } from './session.service';

/**
 * Shows one of the user's lists: `<my-things [list]="list()">...</my-things>`. The tag contains:
 * - `<ng-template>`: the rows of the list.
 * - An element with the attribute `skeleton`: shown while the list loads.
 * - Other elements: shown if the list is empty, and to guests. Guests see a "Sign up / Login" button in place of
 *   buttons without the attribute `fill`.
 */
@Component({
  selector: 'my-things',
  imports: [SharedModule, ErrorTypeComponent, NextPageComponent, SkeletonListComponent],
  templateUrl: './my-things.component.html',
  styles: `
    :host {
      display: contents;
    }

    .below-rows {
      min-height: 0;
    }
  `,
})
export class MyThings {
  protected readonly session = inject(SessionService);
  protected readonly signInFirst = inject(SignInFirstService);

  /** The list's pages that have loaded so far; null while the first page loads. */
  readonly list = input.required<PagedList<unknown> | null>();
  /** The text that is shown while the next page loads. */
  readonly moreText = input<string>();

  /** Emits when the list needs its next page, and when the user taps "Try again" after a failure. */
  readonly needed = output();

  protected readonly rows = contentChild.required(TemplateRef);
  protected readonly isSignedIn = slot(inject(StoreService).key$('authenticated'));

  constructor() {
    afterRenderEffect(() => {
      if (this.list() || this.isSignedIn() === false) firstContentShown();
    });
  }
}
