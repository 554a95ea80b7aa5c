/*
 * Draws a searchable list of countries and closes with the one that the user taps. Typing sets
 * `text`, from which `countries` is computed again, and the template redraws its rows. A tap
 * passes the whole country object to `closeModal`. Until the modal has finished opening, a spinner
 * takes the place of the rows.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { ModalHeader } from 'app/shared/modal-header/modal-header.component';
import { SharedModule } from 'app/shared/shared.module';
import { EmptyStateComponent } from 'app/shared/states/empty-state.component';
import { type CountryCode, searchCountries } from './country-codes';

/** Lets the user choose the country of a phone number. The result is its `CountryCode`. */
@Component({
  selector: 'country-code-modal',
  imports: [SharedModule, EmptyStateComponent, ModalHeader],
  template: `
    <modal-header [title]="'SIGNUP.countryCode' | translate" icon="arrow-down">
      <ion-toolbar class="field">
        <ion-searchbar
          [placeholder]="('COMMON.search' | translate | titleCase) + '...'"
          [debounce]="500"
          showCancelButton="focus"
          [cancelButtonText]="'COMMON.cancel' | translate"
          (ionInput)="text.set($event.detail.value ?? '')"
        />
      </ion-toolbar>
    </modal-header>
    <ion-content>
      @if (hasOpened()) {
        @for (country of countries(); track country.code) {
          <button type="button" (click)="feedback.closeModal(country)">
            <span>{{ country.flag }}</span> {{ country.dial_code }} ({{ country.name }})
          </button>
        } @empty {
          <empty-state icon="search-outline" />
        }
      } @else {
        <div class="centered-look"><ion-spinner /></div>
      }
    </ion-content>
  `,
  styleUrl: '../../shared/lists/search-field.scss',
  styles: `
    button {
      display: flex;
      align-items: center;
      gap: var(--zelk-space-3);
      width: 100%;
      min-height: 48px;
      padding: var(--zelk-space-2) var(--zelk-margin);
      color: inherit;
      font: inherit;
      overflow-wrap: anywhere;
      text-align: start;

      &:active {
        background: var(--zelk-surface);
        opacity: 1;
      }
    }

    span {
      flex: none;
      width: 1.5em;
      font-size: 1.25rem;
    }
  `,
})
export class CountryCodeModalComponent {
  /**
   * `declare` makes this a type only: no property exists at runtime, and nothing may read it. It
   * has to match what the template passes to `closeModal`.
   */
  declare readonly answer: CountryCode;

  /**
   * Not private, since the template calls it directly.
   */
  protected readonly feedback = inject(FeedbackService);

  /**
   * The search bar waits for a pause of 500 ms in the typing before it sets this. A missing value
   * becomes an empty text.
   */
  protected readonly text = signal('');
  /**
   * Runs the search only when `text` has changed, not on every redraw.
   */
  protected readonly countries = computed(() => searchCountries(this.text()));
  /** Whether the modal has opened. The rows are drawn only then, so that they don't delay it. */
  protected readonly hasOpened = signal(false);

  /**
   * Ionic calls this after the opening animation. Drawing the rows in an earlier hook would bring
   * back the delay.
   */
  ionViewDidEnter(): void {
    this.hasOpened.set(true);
  }
}
