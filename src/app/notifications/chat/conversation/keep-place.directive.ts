import { DestroyRef, Directive, ElementRef, afterNextRender, inject } from '@angular/core';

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

  private oldest?: Element;
  /** The height from the oldest message to the end. */
  private length = 0;

  constructor() {
    afterNextRender(() => {
      const observer = new ResizeObserver(() => this.keep());
      observer.observe(this.list);
      this.destroyRef.onDestroy(() => observer.disconnect());
    });
  }

  private keep(): void {
    const scroller = this.list.parentElement!;
    const growth = this.oldest?.isConnected ? this.lengthFrom(this.oldest) - this.length : 0;
    if (scroller.scrollTop > -nearEnd) scroller.scrollTop = 0;
    else if (growth) scroller.scrollTop -= growth;
    this.oldest = this.list.querySelector('chat-bubble') ?? undefined;
    this.length = this.oldest ? this.lengthFrom(this.oldest) : 0;
  }

  private lengthFrom(message: Element): number {
    return this.list.getBoundingClientRect().bottom - message.getBoundingClientRect().top;
  }
}
