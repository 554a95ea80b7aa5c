import { DestroyRef, Directive, ElementRef, afterNextRender, inject, signal } from '@angular/core';
import { isRendered } from 'app/core/is-rendered';
import { isMotionReduced } from 'app/shared/reduced-motion';

/** In pixels. Within this distance from the end, the list scrolls to new messages automatically. */
const nearEnd = 60;

/**
 * Keeps the scroll position of a conversation when a new message is added at the end. When older messages are added at
 * the top, the parent's `column-reverse` already does this.
 */
@Directive({ selector: '[keepPlace]' })
export class KeepPlaceDirective {
  private readonly list = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);

  /** Whether the newest messages are visible. */
  readonly isAtEnd = signal(true);

  private oldest?: Element;
  /** The height in pixels from the oldest message to the end of the list. */
  private length = 0;

  constructor() {
    afterNextRender(() => {
      const observer = new ResizeObserver(() => this.restorePosition());
      observer.observe(this.list);
      this.destroyRef.onDestroy(() => observer.disconnect());
      this.scroller.addEventListener('scroll', () => this.isAtEnd.set(this.isNearEnd()), { passive: true });
    });
  }

  goToEnd(): void {
    this.scroller.scrollTo({ top: 0, behavior: isMotionReduced() ? 'instant' : 'smooth' });
  }

  private restorePosition(): void {
    // While another page covers this page, the list has no height, so positions can't be measured.
    if (!isRendered(this.list)) return;
    const growth = this.oldest?.isConnected ? this.lengthFrom(this.oldest) - this.length : 0;
    if (this.isNearEnd()) this.scroller.scrollTop = 0;
    else if (growth) this.scroller.scrollTop -= growth;
    this.oldest = this.list.querySelector('chat-bubble') ?? undefined;
    this.length = this.oldest ? this.lengthFrom(this.oldest) : 0;
  }

  private get scroller(): HTMLElement {
    return this.list.parentElement!;
  }

  private isNearEnd(): boolean {
    return this.scroller.scrollTop > -nearEnd;
  }

  private lengthFrom(message: Element): number {
    return this.list.getBoundingClientRect().bottom - message.getBoundingClientRect().top;
  }
}
