import { Component, effect, input, output } from '@angular/core';
import type { ErrorType } from 'app/api/error-type';
import { DeferLoadDirective } from '../directives/defer-load.directive';
import { injectRetryOnView } from '../page/retry-on-view';
import { SharedModule } from '../shared.module';
import { ErrorTypeComponent } from '../states/error-type.component';

/**
 * The end of a list that loads page by page. Emits `needed` when the user approaches it: the list then has to load the
 * next page. After a failure, shows a "Try Again" button, and also retries automatically.
 */
@Component({
  selector: 'next-page',
  imports: [SharedModule, DeferLoadDirective, ErrorTypeComponent],
  template: `
    @if (failure(); as failure) {
      <error-type [errorType]="failure" [buttonText]="'COMMON.tryAgain' | translate" (errorEvent)="needed.emit()" />
    } @else if (token()) {
      <!-- Each page needs a new spinner, since (deferLoad) emits only once. -->
      @for (page of [token()]; track page) {
        <div (deferLoad)="needed.emit()"><ion-spinner aria-hidden="true" /> {{ text() }}</div>
      }
    } @else {
      <!-- For example, a placeholder while the first page loads, or a message for an empty list. -->
      <ng-content />
    }
  `,
  styleUrl: './next-page.component.scss',
})
export class NextPageComponent {
  readonly token = input<string | null>();
  readonly failure = input<ErrorType | null>();
  /** The text beside the spinner while the next page loads. */
  readonly text = input.required<string>();

  readonly needed = output();

  private readonly retryLater = injectRetryOnView(() => this.tryAgain());

  constructor() {
    effect(() => this.failure() && this.retryLater());
  }

  private tryAgain(): void {
    if (!this.failure()) return;
    this.needed.emit();
    // Schedule the next retry here. The effect above doesn't run if the next error is the same as this one, or
    // arrives while the user is on another page.
    this.retryLater();
  }
}
