import { signal } from '@angular/core';

/** A text that somebody writes on this phone while friends may write it on theirs. */
export class SharedText {
  /** What the field holds until it is saved. */
  readonly typed = signal<string | null>(null);

  /** The text that the writer has begun with. */
  private begun = '';
  /** The lines that they have added. */
  private readonly sent = new Set<string>();

  type(text: string, shown: string): void {
    if (this.typed() === null) this.begun = shown;
    // Kept here, a text that was taken back would hide what a friend writes. While it is being saved it has to stay.
    this.typed.set(text === shown && text === this.begun ? null : text);
  }

  /**
   * What has to be saved for the writer's text, now that this one is stored: the friend's text and, below it, what the
   * writer has added. A line of their own that they have changed since it was sent isn't a friend's.
   */
  joined(own: string, stored: string): string {
    const [ownLines, begunLines] = [own, this.begun].map(linesOf);
    const friends = linesOf(stored).filter((line) => !this.sent.has(line) || ownLines.includes(line));
    const added = ownLines.filter((line) => !friends.includes(line) && !begunLines.includes(line));
    for (const line of added) this.sent.add(line);
    return stored === this.begun ? own : [...friends, ...added].join('\n').trim();
  }

  /** The writer may have typed on meanwhile, without a friend's lines in view. */
  noteSaved(own: string): void {
    this.begun = own;
  }
}

const linesOf = (text: string) => text.split('\n');
