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
 * A list of what belongs to the user: `<my-things [list]="list()"><ng-template> ... </ng-template> ... </my-things>`.
 * Its rows stand in the template. What stands below it takes their place while there are none, and invites guests, who
 * find "Sign up / Login" in place of its button; one with a `fill` is for them, too. Something marked `skeleton` shows
 * until there is an answer.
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

  /** The list as far as it has been read; null until there is an answer. */
  readonly list = input.required<PagedList<unknown> | null>();
  /** Shown while the next page loads. */
  readonly moreText = input<string>();

  /** Asks for the next page, or again for what has failed. */
  readonly needed = output();

  protected readonly rows = contentChild.required(TemplateRef);
  protected readonly isSignedIn = slot(inject(StoreService).key$('authenticated'));

  constructor() {
    afterRenderEffect(() => {
      if (this.list() || this.isSignedIn() === false) firstContentShown();
    });
  }
}
