import { Component, computed, inject, input, output } from '@angular/core';
import { ErrorType } from 'app/api/error-type';
import { translate } from 'app/core/language/texts';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { SharedModule } from '../shared.module';

/** Shown in place of a list that couldn't be loaded. */
@Component({
  selector: 'error-type',
  imports: [SharedModule],
  templateUrl: './error-type.component.html',
  styleUrl: './error-type.component.scss',
  host: { class: 'centered-look' },
})
export class ErrorTypeComponent {
  private readonly isOffline = slot(inject(StoreService).key$('isOffline'));

  readonly errorType = input<ErrorType | null>();
  readonly buttonText = input<string | null>();
  /** A message in place of the default one for `errorType`. */
  readonly message = input<string | null>();

  readonly errorEvent = output();

  /** Whether the phone is online, but the backend doesn't respond. */
  protected readonly isDown = computed(
    () => this.errorType() === ErrorType.NETWORK && !(this.isOffline() ?? !navigator.onLine),
  );
  protected readonly text = computed(() => {
    if (this.isDown()) return translate('TOAST.ERRORS.serviceDown');
    return this.errorType() && translate(`ERRORS.${this.errorType()}`);
  });
}
