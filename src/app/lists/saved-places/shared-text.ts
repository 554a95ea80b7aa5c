import { signal } from '@angular/core';

/** A text that somebody writes on this phone while friends may write it on theirs. */
export class SharedText {
  /** What the field holds until it is saved. */
  readonly typed = signal<string | null>(null);

  /** The text that the writer has begun with. */
  private begun = '';
  private newest = '';
  /** The newest text and those before it, which a read can still bring: it may be older than the last write. */
  private readonly known = new Set<string>();

  type(text: string, shown: string): void {
    if (this.typed() === null) {
      this.note(shown);
      this.begun = shown;
    }
    // Kept here, a text that was taken back would hide what a friend writes. While it is being saved it has to stay.
    this.typed.set(text === shown && text === this.begun ? null : text);
  }

  /** What has to be saved for the writer's text, now that this one is stored. */
  joined(own: string, stored: string): string {
    if (stored === this.begun) return own;
    this.note(stored);
    return this.newest === this.begun ? own : withLinesOf(own, this.newest, this.begun);
  }

  /** The writer may have typed on meanwhile, without a friend's lines in view. */
  noteSaved(own: string, saved: string): void {
    this.note(saved);
    this.newest = saved;
    this.begun = own;
  }

  private note(text: string): void {
    if (!this.known.has(text)) this.newest = text;
    this.known.add(text);
  }
}

/** The friend's text and, below it, what the writer has added to the one that both began with. */
function withLinesOf(own: string, friends: string, begun: string): string {
  const known = [friends, begun].flatMap((text) => text.split('\n'));
  const added = own.split('\n').filter((line) => !known.includes(line));
  return [friends, ...added].join('\n').trim();
}
