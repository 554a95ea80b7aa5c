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
 * A list that belongs to the user: `<my-things [list]="list()"><ng-template> ... </ng-template> ... </my-things>`.
 * The template holds the rows. The content after it is shown while the list is empty, and to guests, who get a "Sign
 * up / Login" button instead of its buttons without a `fill`. Content marked `skeleton` is shown while the list
 * loads.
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

  /** The pages loaded so far; null while the first one loads. */
  readonly list = input.required<PagedList<unknown> | null>();
  /** Shown while the next page loads. */
  readonly moreText = input<string>();

  /** Requests the next page, or a retry after a failure. */
  readonly needed = output();

  protected readonly rows = contentChild.required(TemplateRef);
  protected readonly isSignedIn = slot(inject(StoreService).key$('authenticated'));

  constructor() {
    afterRenderEffect(() => {
      if (this.list() || this.isSignedIn() === false) firstContentShown();
    });
  }
}
