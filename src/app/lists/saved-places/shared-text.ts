import { signal } from '@angular/core';

/** A text that somebody writes on this phone while friends may write it on theirs. */
export class SharedText {
  /** What the field holds until it is saved. */
  readonly typed = signal<string | null>(null);

  /** The text that the writer has begun with. */
  private begun = '';

  type(text: string, shown: string): void {
    if (this.typed() === null) this.begun = shown;
    // Kept here, a text that was taken back would hide what a friend writes. While it is being saved it has to stay.
    this.typed.set(text === shown && text === this.begun ? null : text);
  }

  /** What has to be saved for the writer's text, now that this one is stored. */
  joined(own: string, stored: string): string {
    return stored === this.begun ? own : withLinesOf(own, stored, this.begun);
  }

  /** The writer may have typed on meanwhile, without a friend's lines in view. */
  noteSaved(own: string): void {
    this.begun = own;
  }
}

/** The friend's text and, below it, what the writer has added to the one that both began with. */
function withLinesOf(own: string, friends: string, begun: string): string {
  const known = [friends, begun].flatMap((text) => text.split('\n'));
  const added = own.split('\n').filter((line) => !known.includes(line));
  return [friends, ...added].join('\n').trim();
}
