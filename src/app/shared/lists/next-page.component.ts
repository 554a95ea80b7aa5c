import { Component, effect, input, output } from '@angular/core';
import type { ErrorType } from 'app/api/error-type';
import { DeferLoadDirective } from '../directives/defer-load.directive';
import { injectRetryOnView } from '../page/retry-on-view';
import { SharedModule } from '../shared.module';
import { ErrorTypeComponent } from '../states/error-type.component';

/**
 * Stands below a list: asks for the next page in time. One that has failed is asked for again by the user, or by itself,
 * with pauses that grow as long as this stays. Inside stands what is shown when there is neither: what fills the place of
 * the first page while that loads, or what stands for an empty list.
 */
@Component({
  selector: 'next-page',
  imports: [SharedModule, DeferLoadDirective, ErrorTypeComponent],
  template: `
    @if (failure(); as failure) {
      <error-type [errorType]="failure" [buttonText]="'COMMON.tryAgain' | translate" (errorEvent)="needed.emit()" />
    } @else if (token()) {
      <!-- A new spinner for each page to come, since each tells only once that it is in view. -->
      @for (page of [token()]; track page) {
        <div (deferLoad)="needed.emit()"><ion-spinner aria-hidden="true" /> {{ text() }}</div>
      }
    } @else {
      <ng-content />
    }
  `,
  styleUrl: './next-page.component.scss',
})
export class NextPageComponent {
  readonly token = input<string | null>();
  readonly failure = input<ErrorType | null>();
  /** Shown while the page loads. */
  readonly text = input.required<string>();

  readonly needed = output();

  private readonly retryLater = injectRetryOnView(() => this.tryAgain());

  constructor() {
    effect(() => this.failure() && this.retryLater());
  }

  private tryAgain(): void {
    if (!this.failure()) return;
    this.needed.emit();
    // The next failure may be the same, or come while the user looks at another page: then nothing tells of it here.
    this.retryLater();
  }
}
