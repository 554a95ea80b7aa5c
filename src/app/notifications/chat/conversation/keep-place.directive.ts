import { DestroyRef, Directive, ElementRef, afterNextRender, inject, signal } from '@angular/core';
import { isRendered } from 'app/core/is-rendered';
import { isMotionReduced } from 'app/shared/reduced-motion';

/** Whoever has scrolled this near to the end wants to see new messages. */
const nearEnd = 60;

/**
 * Stands on the messages inside a scroller that begins at its end (`column-reverse`). That alone holds the end in
 * view, also when the keyboard comes, and lets older messages in above. Who reads further up stays there as well
 * when a new message comes in below.
 */
@Directive({ selector: '[keepPlace]' })
export class KeepPlaceDirective {
  private readonly list = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);

  /** Whether the reader sees what is new. */
  readonly isAtEnd = signal(true);

  private oldest?: Element;
  /** The height from the oldest message to the end. */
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
    // Beneath another page nothing has a height.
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
