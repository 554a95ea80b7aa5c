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
 * A page's content: one large card below the other, or why there is none. What stands inside `card-list` comes below
 * the cards, what is marked `above` scrolls with them, and what is marked `floating` lies over them.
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
  /** What the cards stand for. */
  readonly kind = input.required<CardKind>();
  readonly waysOut = input<WayOut[]>([]);
  /** The height of a card in pixels; without it, what suits the screen. */
  readonly height = input<number>();

  protected readonly card = contentChild.required<CardDirective<T>>(CardDirective);
  private readonly viewport = viewChild(CdkVirtualScrollViewport);
  /** The first cards fill the screen; those beyond it are drawn when the user sees these. */
  protected readonly isPainted = signal(false);

  private readonly fittingHeight = injectCardHeight();
  protected readonly cardHeight = computed(() => this.height() ?? this.fittingHeight());

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const isInView$ = new Observable<boolean>((subscriber) =>
      watchVisibility(element, (isInView) => subscriber.next(isInView)),
    );
    // It may be hidden by the time that the report of its being in view comes.
    const onView$ = isInView$.pipe(filter((isInView) => isInView && isRendered(element)));
    // Cards that came while the list was hidden have been drawn as if the user were at its top.
    onView$.pipe(takeUntilDestroyed()).subscribe(() => this.viewport()?.checkViewportSize());

    const connected$ = inject(StoreService)
      .key$('isOffline')
      .pipe(filter((isOffline) => !isOffline));
    appReopened$
      .pipe(
        switchMap(() => connected$.pipe(take(1))), // Else the old list is better than none.
        switchMap(() => onView$.pipe(take(1))), // The cards of a hidden list can't be held in place.
        takeUntilDestroyed(),
      )
      .subscribe(() => this.catchUp());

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

  /** The cards on view stay where they are when others above them go. */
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
