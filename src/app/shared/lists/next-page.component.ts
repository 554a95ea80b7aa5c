import { Component, effect, inject, input, output } from '@angular/core';
import type { ErrorType } from 'app/api/error-type';
import { DeferLoadDirective } from '../directives/defer-load.directive';
import { SharedModule } from '../shared.module';
import { ErrorTypeComponent } from '../states/error-type.component';
import { ListRetry } from './list-retry';

/**
 * Stands below a list while there is more of it: asks for the next page in time. One that has failed is asked for again
 * by the user, or by itself once there is a connection.
 */
@Component({
  selector: 'next-page',
  imports: [SharedModule, DeferLoadDirective, ErrorTypeComponent],
  template: `
    @if (failure(); as failure) {
      <error-type [errorType]="failure" [buttonText]="'COMMON.tryAgain' | translate" (errorEvent)="needed.emit()" />
    } @else {
      <!-- A new spinner for each page to come, since each tells only once that it is in view. -->
      @for (page of [token()]; track page) {
        <div (deferLoad)="needed.emit()"><ion-spinner aria-hidden="true" /> {{ text() }}</div>
      }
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

  constructor() {
    const retry = inject(ListRetry, { optional: true }) ?? new ListRetry();
    effect((onCleanup) => {
      if (!this.failure()) return;
      retry.load = () => this.needed.emit();
      retry.retryLater();
      onCleanup(() => (retry.load = undefined));
    });
  }
}
