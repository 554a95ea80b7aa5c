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
import { isAmong } from 'app/core/utils/helpers/keep-rows';
import { TrackByService } from '../lists/track-by.service';
import { isMotionReduced } from '../reduced-motion';
import { SharedModule } from '../shared.module';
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
    this.holdCards();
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

  /** What comes or goes above the cards on view doesn't move them. */
  private holdCards(): void {
    let cards: T[] = [];
    // Before the list is drawn anew: so the cards on view are never taken out of it.
    effect(() => {
      const [before, after] = [cards, (cards = this.list().items())];
      const viewport = untracked(this.viewport);
      const scroller = viewport?.scrollable.getElementRef().nativeElement;
      if (!scroller?.scrollTop) return;
      const first = untracked(this.list().firstRow);
      const place = before.findIndex((card, row) => row >= first && isAmong(after)(card));
      const moved = place < 0 ? 0 : after.findIndex(({ id }) => id === before[place].id) - place;
      if (!moved) return;
      scroller.scrollTop += moved * untracked(this.cardHeight);
      viewport!.checkViewportSize();
    });
  }

  protected backtotop(): void {
    this.viewport()?.scrollToIndex(0, isMotionReduced() ? 'auto' : 'smooth');
  }
}
