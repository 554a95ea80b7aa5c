import {
  CdkFixedSizeVirtualScroll,
  CdkVirtualForOf,
  CdkVirtualScrollViewport,
  CdkVirtualScrollableElement,
} from '@angular/cdk/scrolling';
import {
  ChangeDetectorRef,
  Component,
  ElementRef,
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
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { appReopened$ } from 'app/core/device/app';
import { isRendered } from 'app/core/is-rendered';
import { StoreService } from 'app/core/store/store.service';
import { Observable, filter, switchMap, take } from 'rxjs';
import { TrackByService } from '../lists/track-by.service';
import { isMotionReduced } from '../reduced-motion';
import { SharedModule } from '../shared.module';
import { watchVisibility } from '../visibility';
import { injectCardHeight } from './card-height';
import type { CardList } from './card-list';
import { CardDirective } from './card.directive';
import { type CardKind, NoCardsComponent, type WayOut } from './no-cards.component';

/**
 * A list of large cards; without any cards, a message that says why. Content of `card-list` is shown below the cards.
 * Elements marked `above` are shown above the cards and scroll with them; elements marked `floating` stay on top of
 * them.
 */
@Component({
  selector: 'card-list',
  imports: [
    SharedModule,
    CdkFixedSizeVirtualScroll,
    CdkVirtualForOf,
    CdkVirtualScrollViewport,
    CdkVirtualScrollableElement,
    NoCardsComponent,
  ],
  templateUrl: './card-list.component.html',
  styleUrl: './card-list.component.scss',
  host: { '[style.--card-height.px]': 'cardHeight()' },
})
export class CardListComponent<T extends { id?: string }> {
  protected readonly trackBy = inject(TrackByService);
  private readonly changes = inject(ChangeDetectorRef);

  readonly list = input.required<CardList<T>>();
  /** Whether the cards show places, events or users' lists of places. */
  readonly kind = input.required<CardKind>();
  readonly waysOut = input<WayOut[]>([]);
  /** Height of a card in pixels. By default, it suits the screen. */
  readonly height = input<number>();

  protected readonly card = contentChild.required<CardDirective<T>>(CardDirective);
  private readonly viewport = viewChild(CdkVirtualScrollViewport);
  /**
   * Whether the first cards have been drawn. Cards outside the screen are rendered only afterwards, so that they
   * don't delay the first ones.
   */
  protected readonly isPainted = signal(false);

  private readonly fittingHeight = injectCardHeight();
  protected readonly cardHeight = computed(() => this.height() ?? this.fittingHeight());

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const isInView$ = new Observable<boolean>((subscriber) =>
      watchVisibility(element, (isInView) => subscriber.next(isInView)),
    );
    // The list may be hidden again by the time the observer reports it as visible, so check again.
    const onView$ = isInView$.pipe(filter((isInView) => isInView && isRendered(element)));
    // Cards that load while the list is hidden are rendered as if it were scrolled to its top. Once the list is
    // visible, render the cards at its actual scroll position.
    onView$.pipe(takeUntilDestroyed()).subscribe(() => this.viewport()?.checkViewportSize());

    const connected$ = inject(StoreService)
      .key$('isOffline')
      .pipe(filter((isOffline) => !isOffline));
    appReopened$
      .pipe(
        switchMap(() => connected$.pipe(take(1))), // While offline, keep the outdated cards visible.
        switchMap(() => onView$.pipe(take(1))), // A hidden list can't scroll: wait until it is visible.
        takeUntilDestroyed(),
      )
      .subscribe(() => this.catchUp());

    // Turning the phone changes the card height: scroll to the same card again.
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

  /** Removes outdated cards. The visible cards stay in place when cards above them are removed. */
  private catchUp(): void {
    const list = this.list();
    const above = list.items().slice(0, list.firstRow());
    list.catchUp();
    const gone = above.filter((item) => !list.items().includes(item)).length;
    const viewport = this.viewport();
    if (!gone || !viewport) return;
    viewport.scrollable.getElementRef().nativeElement.scrollTop -= gone * this.cardHeight();
    this.changes.detectChanges();
  }

  protected backtotop(): void {
    this.viewport()?.scrollToIndex(0, isMotionReduced() ? 'auto' : 'smooth');
  }
}
