import { Component, inject, input } from '@angular/core';
import { ErrorType } from 'app/api/error-type';
import { NetworkService } from 'app/core/network/network.service';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { SharedModule } from '../shared.module';
import { ErrorTypeComponent } from '../states/error-type.component';
import type { CardList } from './card-list';

/** The kind of records on the cards. It is also part of a translation key, such as `COMMON.places`. */
export type CardKind = 'places' | 'events' | 'lists';

/** A button to offer when a search finds nothing, for example "Clear all filters". */
export interface WayOut {
  label: string;
  take: () => void;
}

/** Says why a tab has no cards, and offers buttons that help, such as "Try Again". */
@Component({
  selector: 'no-cards',
  imports: [SharedModule, ErrorTypeComponent],
  template: `
    @if (list().error(); as error) {
      <error-type
        [errorType]="error"
        [buttonText]="(error === 'GEOLOCATION' ? 'DISCOVER.chooseLocation' : 'COMMON.tryAgain') | translate"
        (errorEvent)="onErrorEvent()"
      />
    } @else {
      <div class="nothing">
        <img [src]="'empty' | placeholderImg" alt="" />
        <h2>{{ 'CARDS.none' | translate: { kind: 'COMMON.' + kind() | translate } }}</h2>
        <p class="muted">{{ 'CARDS.noneHint' | translate }}</p>
        @for (way of waysOut(); track way.label) {
          <ion-button size="small" fill="outline" (click)="way.take()">{{ way.label }}</ion-button>
        }
        <ion-button size="small" (click)="openCitySearch()">{{ 'CARDS.changeLocation' | translate }}</ion-button>
      </div>
    }
  `,
  styleUrl: './no-cards.component.scss',
})
export class NoCardsComponent {
  private readonly feedback = inject(FeedbackService);
  private readonly network = inject(NetworkService);
  private readonly store = inject(StoreService);

  readonly list = input.required<Pick<CardList<unknown>, 'error' | 'city' | 'tryAgain'>>();
  /** Whether the cards would show places, events or users' lists of places. */
  readonly kind = input<CardKind>();
  readonly waysOut = input<WayOut[]>([]);

  protected async openCitySearch(): Promise<void> {
    const hasCity = !!this.list().city();
    // While no city is known, also offer to use the phone's location: the user may have allowed that by now.
    const city = await this.feedback.openModal('locations-list', { hideLocation: hasCity, untilFound: !hasCity });
    if (city) this.store.setKey('geolocation-error', false);
  }

  protected async onErrorEvent(): Promise<void> {
    const list = this.list();
    if (list.error() === ErrorType.GEOLOCATION) return this.openCitySearch();
    if (list.error() === ErrorType.NETWORK && !(await this.network.checkOnline())) return;
    if (list.city()) list.tryAgain();
    // Without a city, `StartCityService` is waiting for the list of cities. Setting this key makes the service retry.
    else this.store.setKey('geolocation-error', false);
  }
}
