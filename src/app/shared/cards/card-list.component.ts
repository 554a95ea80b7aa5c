import {
  CdkFixedSizeVirtualScroll,
  CdkVirtualForOf,
  CdkVirtualScrollViewport,
  CdkVirtualScrollableElement,
} from '@angular/cdk/scrolling';
import {
  Component,
  afterRenderEffect,
  computed,
  contentChild,
  effect,
  inject,
  input,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ErrorType } from 'app/api/error-type';
import { firstContentShown } from 'app/core/first-content';
import { slot } from 'app/core/store/slot';
import { StoreService } from 'app/core/store/store.service';
import { FeedbackService } from 'app/core/utils/feedback.service';
import { fromEvent, map, startWith } from 'rxjs';
import { TrackByService } from '../lists/track-by.service';
import { isMotionReduced } from '../reduced-motion';
import { SharedModule } from '../shared.module';
import { ErrorTypeComponent } from '../states/error-type.component';
import { cardHeight } from './card-height';
import type { CardList } from './card-list';
import { CardDirective } from './card.directive';

/** A button that helps those who find nothing. */
export interface WayOut {
  label: string;
  take: () => void;
}

/**
 * A tab's content: one large card below the other, or why there is none. What stands inside `card-list` comes below
 * the cards, and what is marked `floating` over them.
 */
@Component({
  selector: 'card-list',
  imports: [
    SharedModule,
    CdkFixedSizeVirtualScroll,
    CdkVirtualForOf,
    CdkVirtualScrollViewport,
    CdkVirtualScrollableElement,
    ErrorTypeComponent,
  ],
  templateUrl: './card-list.component.html',
  styleUrl: './card-list.component.scss',
  host: { '[style.--card-height.px]': 'cardHeight()' },
})
export class CardListComponent<T extends { id?: string }> {
  private readonly feedback = inject(FeedbackService);
  private readonly store = inject(StoreService);
  protected readonly trackBy = inject(TrackByService);

  readonly list = input.required<CardList<T>>();
  /** What the cards stand for: "places". */
  readonly kind = input.required<string>();
  readonly waysOut = input<WayOut[]>([]);

  protected readonly card = contentChild.required<CardDirective<T>>(CardDirective);
  private readonly viewport = viewChild(CdkVirtualScrollViewport);
  /** The first cards fill the screen; those beyond it are drawn when the user sees these. */
  protected readonly isPainted = signal(false);

  protected readonly cardHeight = toSignal(
    fromEvent(window, 'resize').pipe(
      startWith(null),
      map(() => cardHeight(innerWidth, innerHeight)),
    ),
    { requireSync: true },
  );

  private readonly isOffline = slot(this.store.key$('isOffline'));
  private readonly isNowhere = slot(this.store.key$('geolocation-error'));
  private readonly cities = slot(this.store.list$('cities'));
  protected readonly error = computed(() => {
    const { page, items, city, failure } = this.list();
    // What the user sees is still true without a connection.
    if (page() || items().length) return null;
    if (this.isOffline()) return ErrorType.NETWORK;
    if (!this.isNowhere() || city()) return failure();
    return this.cities() ? ErrorType.GEOLOCATION : ErrorType.ERROR;
  });

  constructor() {
    afterRenderEffect(() => {
      const { items, page } = this.list();
      if (items().length || page() || this.error()) firstContentShown();
    });
    // Who turns the phone goes on at the same card.
    afterRenderEffect(() => {
      this.cardHeight();
      untracked(() => this.viewport()?.scrollToIndex(this.list().firstRow()));
    });
    effect((onCleanup) => {
      if (!this.viewport()) return;
      const frame = requestAnimationFrame(() => setTimeout(() => this.isPainted.set(true)));
      onCleanup(() => {
        cancelAnimationFrame(frame);
        this.isPainted.set(false);
      });
    });
  }

  protected backtotop(): void {
    this.viewport()?.scrollToIndex(0, isMotionReduced() ? 'auto' : 'smooth');
  }

  protected async openCitySearch(): Promise<void> {
    const city = await this.feedback.openModal('locations-list', { hideLocation: true });
    if (city) this.store.setKey('geolocation-error', false);
  }

  protected onErrorEvent(): void {
    // Without a city there is nothing to load yet.
    if (this.list().city()) this.list().tryAgain();
    else void this.openCitySearch();
  }
}
